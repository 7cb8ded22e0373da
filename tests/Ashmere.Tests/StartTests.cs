namespace Ashmere.Tests;

using System.Text.Json;
using Ashmere.Content.Environments;
using Ashmere.Map;
using Ashmere.StoryEngine;
using Korvane.Sdk.DebugMenu;

/// <summary>From the first window to the map, as it is shipped, and every way in which that can fail.</summary>
public sealed class StartTests : IDisposable
{
    private const string MainData = "BinaryMultipartGameDataMain";

    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    private string Content => Path.Combine(_folder, "content");

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void A_fresh_start_leads_over_the_terms_to_the_map()
    {
        using var game = new GameRun(_folder);
        game.Popup<AcceptTermsPopup>();
        // In the place of a host that draws.
        var screen = game.World.Use<Screen>();
        var picture = new Picture(9, 16);
        screen.Capture = () => picture;
        game.Tap("Accept");
        game.Until(() => screen.Covered);
        Assert.Same(picture, PopupManager.Instance.GetFromCache<TransitionHUD>()!.Still.Sprite!.Picture);
        game.Until(() => GameRun.IsOnMap);
        game.Until(() => !screen.Covered);
        Assert.DoesNotContain(game.World.Use<DrawingService>().Cameras, camera => camera.Owner.GetAbove<ShoreView>() != null);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Escape_closes_the_terms_that_somebody_reads_and_does_not_accept_them()
    {
        using var game = new GameRun(_folder);
        var question = game.Popup<AcceptTermsPopup>();
        LegalLinks.OpenTermsOfService();
        var terms = game.Popup<MessagePopup>();
        // The second press has nothing left to close.
        for (var i = 0; i < 2; i++)
        {
            game.World.Use<InputService>().KeyDown(Key.Escape);
            game.Run(0.1f);
            game.World.Use<InputService>().KeyUp(Key.Escape);
            game.Run(1);
            Assert.Equal((PopupBase.PopupState.Closed, PopupBase.PopupState.Open), (terms.State, question.State));
        }
    }

    [Fact]
    public void Whoever_has_looked_around_in_his_streets_hears_at_the_start_where_to()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(12);
        var session = GameRun.States.GlobalState!;
        var checkpoints = session.Player!.Checkpoints.Checkpoints;
        checkpoints.Remove(Checkpoint.ZoomTutorialCompleted);
        Assert.Equal("Walk with the arrow keys", SessionStartPopup.ChooseText().Message);
        checkpoints[Checkpoint.ZoomTutorialCompleted] = 1;
        Assert.Equal("Next: Light the first lamp", SessionStartPopup.ChooseText().Message);
        var story = Ged.Instance.StorylineLookup;
        for (var i = 0; i < story.MissionCount; i++)
            session.Player.StorylineProgress!.MarkMissionAsFinished(story, story.GetMission(i)!.Uid);
        var quest = session.QuestsAndBattlePassController.DescribeNextQuest();
        Assert.NotEqual("", quest);
        Assert.Equal($"Next: {quest}", SessionStartPopup.ChooseText().Message);
    }

    [Fact]
    public void The_second_start_goes_on_with_the_same_player()
    {
        string? name;
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            var player = GameRun.States.GlobalState!.Player!;
            name = player.Info!.PlayerName;
            first.World.Frame(1);
        }

        using var second = new GameRun(_folder);
        second.Until(() => GameRun.IsOnMap);
        Assert.Equal(name, GameRun.States.GlobalState!.Player!.Info!.PlayerName);
        Assert.Empty(second.Problems);
    }

    [Fact]
    public void A_walk_is_not_lost_when_the_game_is_killed()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var start = game.World.Use<DesktopPlace>().Text;
        game.World.Use<InputService>().KeyDown(Key.Shift);
        game.World.Use<InputService>().KeyDown(Key.W);
        game.Run(8);
        // He walks on, and nothing has told the game to end.
        var saved = JsonDocument.Parse(File.ReadAllText(Path.Combine(_folder, "preferences.json"))).RootElement.GetProperty("DesktopPlace").GetString();
        Assert.NotEqual(start, saved);
    }

    [Fact]
    public void Who_holds_what_the_game_has_given_up_gets_another_and_plays_on()
    {
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            var player = Touch();
            foreach (var id in (string[])["OldGun", "OldHero", "OldBomb"])
                player.Inventory.Add(new ItemModel { Id = id, Amount = 3, Level = 2 });
            (player.CurrentWeaponId, player.CurrentCompanionId, player.CurrentThrowableId) = ("OldGun", "OldHero", "OldBomb");
        }

        using var second = new GameRun(_folder);
        second.EnterMap();
        var later = GameRun.States.GlobalState!.Player!;
        Assert.Equal(3, later.GetItemAmount("OldGun"));
        Assert.Equal(
            (ItemType.Weapon, ItemType.Hero, ItemType.Grenade),
            (Ged.Instance.Get<Item>(later.CurrentWeaponId!).Type, Ged.Instance.Get<Item>(later.CurrentCompanionId!).Type, Ged.Instance.Get<Item>(later.CurrentThrowableId!).Type));
        Assert.Empty(second.Problems);
    }

    [Fact]
    public void Changed_terms_are_shown_to_who_accepted_the_old_ones()
    {
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            Touch().TermsOfServiceAcceptedTimestamp = 1;
        }

        using var second = new GameRun(_folder);
        second.Tap(second.Popup<TermsChangedPopup>().ButtonText.Text);
        second.Until(() => GameRun.IsOnMap);
        Assert.True(GameRun.States.GlobalState!.Player!.TermsOfServiceAcceptedTimestamp > 1);
    }

    [Fact]
    public void What_the_system_asks_about_tracking_is_explained_before_and_only_once()
    {
        using var game = new GameRun(_folder);
        var system = new AskingSystem();
        game.World.Use<OutsideServices>().Tracking = system;
        game.Popup<AcceptTermsPopup>();
        Ged.Instance.Get<FeatureUnlocks>(nameof(GameFeature.RequestTrackingAuthorization)).MasterEnabled = true;
        game.Tap("Accept");
        game.Popup<IDFACustomPopup>();
        Assert.Equal(0, system.Questions);
        game.Tap("Go on");
        game.Until(() => GameRun.IsOnMap);
        var goesOn = false;
        GameRun.States.GlobalState!.ShowIDFAPopup(0, () => goesOn = true);
        Assert.Equal((1, true), (system.Questions, goesOn));
    }

    [Theory]
    [InlineData(new byte[] { 1, 2, 3 })]
    [InlineData(null)]
    public void Damaged_or_missing_content_is_told_after_one_more_try_and_the_button_starts_anew(byte[]? data)
    {
        CopyContent();
        var file = Path.Combine(Content, MainData);
        File.Delete(file);
        if (data != null)
            File.WriteAllBytes(file, data);
        using var game = new GameRun(_folder, Content);
        ExpectError(game, "1: ");
        File.Copy(Path.Combine(GameRun.Shipped, MainData), file, overwrite: true);
        game.Tap("Reload");
        game.EnterMap();
    }

    [Fact]
    public void Whatever_file_is_damaged_the_same_player_goes_on()
    {
        string? name;
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            name = GameRun.States.GlobalState!.Player!.Info!.PlayerName;
        }

        // The second start finds the files of a finished game, and leaves copies of its models.
        using (var second = new GameRun(_folder))
            second.EnterMap();
        foreach (var file in Directory.GetFiles(_folder, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith(".old")))
            File.WriteAllBytes(file, [1, 2, 3]);
        using (var third = new GameRun(_folder))
        {
            third.Until(() => GameRun.IsOnMap);
            Assert.Equal(name, GameRun.States.GlobalState!.Player!.Info!.PlayerName);
        }

        foreach (var file in Directory.GetFiles(_folder, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith(".old")))
        {
            File.Delete(file);
            Directory.CreateDirectory(file);
        }

        using var fourth = new GameRun(_folder);
        fourth.Until(() => GameRun.IsOnMap);
        Assert.Equal(name, GameRun.States.GlobalState!.Player!.Info!.PlayerName);
    }

    [Fact]
    public void A_game_that_can_not_be_saved_goes_on_and_tells_the_player_once()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "Model.txt.new.new"));
        var state = GameRun.States.GlobalState!;
        state.Pipeline.ExecuteCommand(new SetDebugTimeCommand(state.Player!));
        var popup = game.Popup<WarningPopup>();
        Assert.Contains("disk", popup.MessageLabel.Text);
        popup.CloseButton.Clicked.Tell();
        game.Run(21);
        Assert.NotEqual(PopupBase.PopupState.Open, popup.State);
        Assert.True(GameRun.IsOnMap);

        obstacle.Delete();
        File.Delete(Path.Combine(_folder, "Model.txt"));
        game.Run(11);
        Assert.True(File.Exists(Path.Combine(_folder, "Model.txt")));
    }

    [Fact]
    public void A_save_that_another_program_holds_is_told_and_plays_on_once_it_is_free()
    {
        using (var first = new GameRun(_folder))
        {
            first.EnterMap();
            Touch().Inventory.Add(new ItemModel { Id = "OldGun", Amount = 3, Level = 2 });
        }

        var held = new FileStream(Path.Combine(_folder, "Model.txt"), FileMode.Open, FileAccess.Read, FileShare.None);
        using var game = new GameRun(_folder);
        ExpectError(game, "110: ");
        held.Dispose();
        game.Tap("Reload");
        game.EnterMap();
        Assert.Equal(3, GameRun.States.GlobalState!.Player!.GetItemAmount("OldGun"));
        Assert.Empty(Directory.GetFiles(_folder, "*.aside"));
    }

    [Fact]
    public void Without_a_backend_the_model_never_comes()
    {
        using var game = new GameRun(_folder, change: build => build.OfflineMode = false) { IsUnanswered = true };
        ExpectError(game, "102: ");
    }

    [Fact]
    public void Without_a_network_the_player_is_asked_to_connect()
    {
        using var game = new GameRun(_folder, change: build =>
        {
            build.OfflineMode = false;
            World.Current.Use<Device>().HasNetwork = false;
        });
        ExpectError(game, "100: ");
    }

    [Fact]
    public void Developers_choose_how_the_game_starts()
    {
        using var game = new GameRun(_folder, change: build => build.IsDebugMenuEnabled = true);
        game.Until(() => game.World.Find<DebugStartupScreen>() != null);
        game.Tap("Skip Tutorial");
        game.EnterMap();
        Assert.Contains("Map", Offers());
        GameRun.States.GlobalState!.DebugCopyAnalytics();
        Assert.Contains("command_type=", game.World.Use<InputService>().Clipboard.Text);

        // The player of this installation is theirs: nobody asks whose he is.
        GameRun.States.ApplyStateTransition("restartGame");
        game.Until(() => game.World.Find<DebugStartupScreen>() != null);
        Assert.Contains("Bug Report", Offers());
        Assert.DoesNotContain("Map", Offers());
        game.Tap("Continue");
        game.Until(() => GameRun.IsOnMap);
        Assert.Empty(game.Problems);

        static IEnumerable<string> Offers()
        {
            DebugMenuManager.Instance.RefreshItems();
            return DebugMenuManager.Instance.Root.MenuItems.Select(item => item.Title);
        }
    }

    [Fact]
    public void A_player_who_can_not_be_found_is_told_and_looked_for_again()
    {
        using var game = new GameRun(_folder);
        game.Popup<AcceptTermsPopup>();
        var plugin = new SilentPlugin();
        game.World.Use<AndroidBridge>().Register(AndroidLocationProvider.PluginClass, _ => plugin);
        game.Tap("Accept");
        var popup = game.Popup<LocationPermissionPopup>();
        game.Until(() => popup.UnableToLocatePage.Active);
        plugin.Cured = new DesktopLocationPlugin(game.World);
        game.Tap("Look again");
        game.Until(() => GameRun.IsOnMap && !PermissionPopupHelper.IsOpen);
    }

    [Fact]
    public void Without_its_bundles_a_build_that_needs_them_does_not_start()
    {
        using var game = new GameRun(_folder, change: build => build.AssetBundleMode = AssetBundleBuildMode.Local);
        ExpectError(game, "1: ");
    }

    private static void ExpectError(GameRun game, string code)
    {
        game.Until(() => GameRun.States.CurrentState is ErrorState, 200);
        game.Until(() => GameRun.States.CurrentState is LoadingState);
        var popup = game.Popup<ErrorPopup>(200);
        Assert.StartsWith(code, popup.MessageLabel.Text);
    }

    /// <summary>Only what commands have touched since the last save is saved at the end.</summary>
    private static PlayerModel Touch()
    {
        var session = GameRun.States.GlobalState!;
        session.Pipeline.ExecuteCommand(new AcceptTermsOfServiceCommand(session.Player!));
        return session.Player!;
    }

    private sealed class AskingSystem : ITrackingQuestion
    {
        public int Questions { get; private set; }

        public void Ask(Action answered)
        {
            Questions++;
            answered();
        }
    }

    /// <summary>A device that doesn't find itself.</summary>
    private sealed class SilentPlugin : IAndroidObject
    {
        public IAndroidObject? Cured { get; set; }

        public object? Call(string method, params object?[] arguments) => Cured != null ? Cured.Call(method, arguments) : method switch
        {
            "ProcessLocationEvents" => 0,
            "GetInfoMessages" or "GetErrorMessages" => Array.Empty<string>(),
            "HasLocationPermissions" or "AreLocationSettingsValid" => true,
            "IsLocationSettingsChangeAvailable" => false,
            _ => null,
        };
    }

    private void CopyContent()
    {
        foreach (var file in Directory.GetFiles(GameRun.Shipped, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(Content, Path.GetRelativePath(GameRun.Shipped, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
