/*
 * Checks how shared commands change a shared model on each machine while their rewards are paid
 * only once. The record maps a model's id to the sequence number of the last command that paid; it
 * is handed to the manager from outside and so outlives it. Load supplies a snapshot with a
 * sequence number, and Execute sets the number on the fake context before passing on a
 * JoinCommand. Rewards are counted from the trusted commands that reach the recorded inbox.
 */
namespace Korvane.Sdk.Tests.ModelFramework.SharedModels;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

public sealed class SharedModelManagerTests
{
    private readonly Guid _player = Guid.NewGuid();
    private readonly Guid _guild = Guid.NewGuid();
    /// <summary>
    /// Shared between managers, which is how a later session knows what was already paid.
    /// </summary>
    private readonly OrderedDictionary<Guid, long> _record = [];
    private readonly TestPlatform _platform = new();
    private readonly SharedModelManager _manager;

    public SharedModelManagerTests() => _manager = new SharedModelManager(TestGame.Serializer, _player, _record);

    private int Rewards => _platform.Calls.Count(call => call == "InboxService.Send(1, GrantCommand)");

    /// <summary>
    /// Sequence 5 runs twice: Joined reaches 2, but one reward goes out and the record holds 5.
    /// With fails set the result is the same, since the reward was sent before the exception, which
    /// the manager does not let out.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_replayed_command_changes_the_model_again_but_pays_once(bool fails)
    {
        Load(sequence: 0);
        Execute(sequence: 5, fails: fails);
        Execute(sequence: 5, fails: fails);
        Assert.Equal((2, 1, 5L), (_manager.GetModel<Guild>(_guild).Joined, Rewards, _record[_guild]));

        // A new manager with the old record and a fresh guild must not pay for 5 again, but does
        // pay for 6.
        var nextSession = new SharedModelManager(TestGame.Serializer, _player, _record);
        nextSession.LoadModel(_guild, TestGame.Serializer.SerializeWithType(new Guild()));
        Execute(sequence: 5, manager: nextSession);
        Assert.Equal(1, Rewards);
        Execute(sequence: 6, manager: nextSession);
        Assert.Equal(2, Rewards);
    }

    /// <summary>
    /// A command from another player pays nothing here and leaves no record, unless it was sent for
    /// everybody; then it pays and records 2.
    /// </summary>
    [Fact]
    public void Only_the_senders_machine_pays_unless_everybody_shall()
    {
        Load(sequence: 0);
        Execute(sequence: 1, sender: Guid.NewGuid());
        Assert.Equal((0, 0), (Rewards, _record.Count));
        Execute(sequence: 2, sender: Guid.NewGuid(), everybody: true);
        Assert.Equal((1, 2L), (Rewards, _record[_guild]));
    }

    /// <summary>
    /// A snapshot at 10 already includes command 8, so that entry can go. Command 12 comes later
    /// and its entry must stay. Replaying either one pays nothing: 8 is covered by the snapshot, 12
    /// by the record.
    /// </summary>
    [Theory]
    [InlineData(8, false)]
    [InlineData(12, true)]
    public void A_snapshot_that_holds_the_recorded_command_ends_the_record(long recorded, bool kept)
    {
        _record[_guild] = recorded;
        Load(sequence: 10);

        Assert.Equal(kept, _record.ContainsKey(_guild));
        Execute(sequence: recorded);
        Assert.Equal(0, Rewards);
    }

    [Fact]
    public void Listeners_hear_the_loaded_model_until_it_is_unloaded()
    {
        Load(sequence: 0);
        var guild = _manager.GetModel<Guild>(_guild);
        var heard = new List<Guid>();
        _manager.RegisterOnSharedCommandExecuted(guild, (sender, _) => heard.Add(sender));
        // Loading again keeps the same instance, so the listener registered on it still hears the
        // next command.
        Load(sequence: 7);
        Assert.Same(guild, _manager.GetModel<Guild>(_guild));
        Execute(sequence: 1);

        _manager.UnloadModel(_guild);
        // With the model gone the command is only logged as an error, and the listener hears
        // nothing more.
        Execute(sequence: 2);

        Assert.Equal([_player], heard);
        Assert.Contains(
            _platform.Calls,
            call => call.StartsWith("LoggingService.Error(Uncaught exception while executing shared command type ")
                && call.Contains($"SharedModel {_guild} not loaded for executing "));
    }

    [Fact]
    public void A_refused_model_is_unloaded()
    {
        Load(sequence: 0);
        Assert.True(_manager.Authorize(_guild, _platform.Context));
        _manager.GetModel<Guild>(_guild).Closed = true;
        // A refusal also unloads the model, so asking has a side effect.
        Assert.False(_manager.Authorize(_guild, _platform.Context));
        Assert.False(_manager.IsLoaded(_guild));
    }

    /// <summary>
    /// Each call carries a fresh guild, with Joined at 0 and not closed.
    /// </summary>
    private void Load(long sequence) =>
        _manager.LoadModel(new Snapshot(_guild.ToString(), sequence, TestGame.Serializer.SerializeWithType(new Guild())));

    private void Execute(
        long sequence, Guid? sender = null, bool everybody = false, bool fails = false, SharedModelManager? manager = null)
    {
        // The manager reads the sequence from the context, so it has to be set before the command
        // runs.
        _platform.Sequence = sequence;
        var data = TestGame.Serializer.SerializeWithType(new JoinCommand { Everybody = everybody, Fails = fails });
        (manager ?? _manager).ExecuteCommand(_guild, sender ?? _player, data, _platform.Context);
    }

    private sealed record Snapshot(string Id, long Sequence, ArraySegment<byte> Data) : ILoadSharedModelDescription;

    public sealed class Guild : SharedModel
    {
        public int Joined;
        public bool Closed;

        public override bool Authorize(Guid playerId) => !Closed;
    }

    public sealed class JoinCommand : SharedCommand
    {
        public bool Everybody;
        public bool Fails;

        public override void Execute(SharedCommandContext context)
        {
            ((Guild)context.SharedModel).Joined++;
            // Sent before the possible failure, so that a command can fail with its reward already
            // out.
            context.SendTrustedCommand(new GrantCommand(), Everybody);
            if (Fails)
                throw new InvalidOperationException("Failed after the reward went out");
        }
    }
}
