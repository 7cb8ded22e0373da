/*
 * Runs commands against a small game and checks what the ModelManager promises around them: ids,
 * deferred deletion, change tracking, separately stored models, and commands that arrive as data
 * or through the inbox. Most tests execute a command with TestGame.Run, then look at the live
 * models, at a save held in memory, or at the calls recorded by the fake platform. A reload is
 * played by building a second TestGame from the bytes of the first one's save.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

public sealed class ModelManagerTests
{
    private readonly TestGame _game = new();

    /// <summary>
    /// The player takes id 1 and the first item 2. The next item after the reload must get 3, so
    /// the counter has to be part of the saved player.
    /// </summary>
    [Fact]
    public void Ids_go_on_after_a_reload()
    {
        Assert.Equal(1, _game.Player.RefId);
        Assert.Equal("0.0.0", ModelEnvelope.Load(_game.Created, null).ModelVersion);
        _game.Run(context => Assert.Equal(2, context.ModelService.Create<TestItem>().RefId));

        var reloaded = new TestGame(_game.Save()[""]);

        // Data is handed back for a new or migrated player, not for one that loads as it is.
        Assert.Null(reloaded.Created);
        reloaded.Run(context => Assert.Equal(3, context.ModelService.Create<TestItem>().RefId));
    }

    [Fact]
    public void Models_are_deleted_when_the_command_ends_even_if_it_fails()
    {
        TestItem deleted = null!;
        var error = Assert.Throws<InvalidOperationException>(() => _game.Run(context =>
        {
            context.ModelService.Create<TestItem>();
            deleted = context.ModelService.Create<TestItem>();
            context.ModelService.Delete(deleted);
            // Inside the command the deleted model is still listed, since removal waits for the
            // end.
            Assert.Contains(deleted.RefId, context.ModelService.GetAllModels().Keys);
            throw new InvalidOperationException("Failed on purpose");
        }));

        Assert.Equal("Failed on purpose", error.Message);
        // The player and the first item remain: a failing command does not take back the models it
        // created, but its requested deletion is still carried out.
        Assert.Equal([1, 2], _game.Models.GetAllModels().Keys);
        Assert.True(deleted.ViewDeleted);
    }

    [Fact]
    public void Deleting_the_player_fails_once_and_not_every_command_after_it()
    {
        Assert.Throws<InvalidOperationException>(() => _game.Run(context => context.ModelService.Delete(_game.Player)));
        // Would throw as well if the refused deletion stayed queued.
        _game.Run(new LookCommand());
    }

    /// <summary>
    /// A read-only command leaves nothing to save. A command that throws does, since it may have
    /// changed models before it failed.
    /// </summary>
    [Fact]
    public void Only_changed_models_are_saved_and_a_failed_save_is_made_up_for()
    {
        _game.Run(new LookCommand());
        Assert.Empty(_game.Save());
        Assert.Contains("LoggingService.Trace(Models not marked dirty, save skipped)", _game.Platform.Calls);

        Assert.ThrowsAny<Exception>(() => _game.Run(_ => throw new InvalidOperationException()));
        // The recorder throws this exception when the member is called. The failed save must leave
        // the models marked as changed, so the next save writes them and the one after it writes
        // nothing.
        _game.Platform.Answers["SaveContext.SaveModels"] = new IOException("Disk full");
        Assert.Throws<IOException>(() => _game.Models.SaveModels(_game.Platform.Create<ISaveContext>()));

        Assert.Single(_game.Save());
        Assert.Empty(_game.Save());
    }

    /// <summary>
    /// The shop gets id 2 and is stored under it, beside the player under the empty id. After a
    /// reload its reference stays empty until its own data is loaded, and until then a save writes
    /// the player only.
    /// </summary>
    [Fact]
    public void Models_stored_apart_are_saved_when_loaded_and_need_the_player_first()
    {
        _game.Run(context =>
        {
            _game.Player.Shop = context.ModelService.CreateDynamicModel<TestShop>();
            _game.Player.Shop.Ref!.Visits = 5;
        });
        var stored = _game.Save();
        Assert.Equal(["", "2"], stored.Keys);

        var reloaded = new TestGame(stored[""]);
        Assert.Null(reloaded.Player.Shop.Ref);
        reloaded.Run(_ => { });
        Assert.Equal([""], reloaded.Save().Keys);

        reloaded.Models.LoadModel(stored["2"]);
        Assert.Equal(5, reloaded.Player.Shop.Ref!.Visits);
        // The shop is loaded already, so a second load is refused.
        Assert.Throws<SdkException>(() => reloaded.Models.LoadModel(stored["2"]));
        // A fresh player has no reference to a shop with this id, so there is nowhere to attach
        // it.
        Assert.Throws<KeyNotFoundException>(() => new TestGame().Models.LoadModel(stored["2"]));
    }

    [Fact]
    public void Every_cut_of_a_saved_model_is_refused()
    {
        var saved = _game.Created!;
        // Starts at 1 and stops one byte short, so neither empty nor complete data is tried.
        for (var length = 1; length < saved.Length; length++)
            Assert.ThrowsAny<Exception>(() => new TestGame(saved[..length]));
    }

    [Fact]
    public void Commands_given_as_data_get_their_references_but_no_models()
    {
        // Only the ref id travels in the data. The manager has to attach the live player before
        // Execute, which reads Player.Ref.
        var grant = TestGame.Serializer.SerializeWithType(new GrantCommand { Player = new(_game.Player), Amount = 3 });
        var refused = Assert.Throws<InvalidOperationException>(
            () => _game.Models.ExecuteCommand(_game.Platform.Context, grant, allowTrusted: false));
        Assert.Equal($"Client trying to execute TrustedCommand {typeof(GrantCommand).FullName}", refused.Message);
        _game.Models.ExecuteCommand(_game.Platform.Context, grant, allowTrusted: true);
        Assert.Equal(3, _game.Player.LastChange);

        // A whole model inside a command would bring in state from outside, so it is refused even
        // though the command itself needs no trust.
        var smuggled = TestGame.Serializer.SerializeWithType(new SmugglingCommand { Item = new TestItem { RefId = 9 } });
        var error = Assert.Throws<InvalidOperationException>(
            () => _game.Models.ExecuteCommand(_game.Platform.Context, smuggled, allowTrusted: false));
        Assert.Equal(
            $"Models are not allowed in this data (nested in {typeof(SmugglingCommand).FullName})", error.Message);
    }

    /// <summary>
    /// The task stays open until the work is done. Before that, neither the executed event nor the
    /// analytics event may have gone out; afterwards there is one of each.
    /// </summary>
    [Fact]
    public async Task A_command_that_waits_ends_after_its_work()
    {
        var work = new TaskCompletionSource();
        var executed = 0;
        _game.Models.OnCommandExecuted += _ => executed++;

        var running = _game.Models.ExecuteCommandAsync(_game.Platform.Context, new WaitingCommand { Work = work.Task });
        Assert.Equal((0, 0), (executed, _game.Platform.Events.Count));
        work.SetResult();
        await running;

        Assert.Equal((1, 1), (executed, _game.Platform.Events.Count));
    }

    [Fact]
    public void An_inbox_command_runs_after_the_one_that_fetched_it()
    {
        var grant = TestGame.Serializer.SerializeWithType(new GrantCommand { Player = new(_game.Player), Amount = 3 });
        // An inbox message begins with its kind: 1 is followed by a serialized command.
        Receive(VexoMessageBuilder.Package(1000).Write((byte)1).Write(grant));

        _game.Run(context =>
        {
            // The first request fetches the message but runs it only after the current command, so
            // LastChange is still 0 here. The second request finds one pending, logs an error and
            // fetches nothing.
            context.ModelService.ExecuteInboxCommand();
            context.ModelService.ExecuteInboxCommand();
            Assert.Equal(0, _game.Player.LastChange);
        });

        Assert.Equal(3, _game.Player.LastChange);
        Assert.Single(_game.Platform.Calls, "InboxService.GetPayload()");
        Assert.Single(
            _game.Platform.Calls,
            "LoggingService.Error(ExecuteInboxCommand requested while command already pending!)");
    }

    [Fact]
    public void Support_may_create_support_commands_only()
    {
        Receive(SupportMessage(typeof(GrantSupportCommand), """{"Amount":4}"""));
        _game.Run(new ExecuteInboxCommand());
        Assert.Equal(4, _game.Player.LastChange);

        // The type exists but is no support command. The flag set by its constructor proves that
        // no instance was made before the refusal, which is logged and not thrown.
        Receive(SupportMessage(typeof(TrapModel), "{}"));
        _game.Run(new ExecuteInboxCommand());
        Assert.False(TrapModel.Created);
        Assert.Contains(
            _game.Platform.Calls, call => call.Contains($"Unknown support command type {typeof(TrapModel).FullName}"));

        Receive(VexoMessageBuilder.Package(100).Write((byte)3));
        _game.Run(new ExecuteInboxCommand());
        Assert.Contains(_game.Platform.Calls, call => call.Contains("Unknown InboxMessageType 3"));
    }

    /// <summary>
    /// Builds a message of kind 2: an id, the full type name and the command as JSON, in the order
    /// in which the manager reads them.
    /// </summary>
    private static VexoMessageBuilder SupportMessage(Type type, string json) =>
        VexoMessageBuilder.Package(1000).Write((byte)2).Write(Guid.NewGuid()).Write(type.FullName!).Write(json);

    /// <summary>
    /// The answer is not used up: each later fetch returns the same message until another is set.
    /// </summary>
    private void Receive(VexoMessageBuilder message) =>
        _game.Platform.Answers["InboxService.GetPayload"] = message.BuildCopy();

    public sealed class SmugglingCommand : ModelCommand
    {
        public TestItem? Item;
    }

    public sealed class WaitingCommand : ModelCommand
    {
        internal Task? Work { get; init; }

        public override Task ExecuteAsync(ModelCommandContext context) => Work!;
    }

    public sealed class TrapModel : Model
    {
        /// <summary>
        /// Static, because the test never holds an instance that it could ask.
        /// </summary>
        public static bool Created;

        public TrapModel() => Created = true;
    }
}
