namespace Ashmere.Tests;

using Ashmere.Map;
using Ashmere.StoryEngine;
using Vector3 = System.Numerics.Vector3;

/// <summary>What goes along with the player on the map, and what helps him on it.</summary>
public sealed class LivingMapTests : IDisposable
{
    private readonly GameRun _game = new();
    private readonly List<GameEvent> _told = [];

    public LivingMapTests()
    {
        _game.EnterMap();
        _game.Until(() => Map.Controller!.MapInteractive);
        StoryManager.Instance.GameEventListeners += (e, _) => _told.Add(e);
    }

    private static MapState Map => GameRun.States.CurrentState!.GetParent<MapState>();

    private static MapRescueeManager Rescuees => Map.Controller!.GetViewRoot().RescueeManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Free_roam_leads_away_and_brings_the_player_home()
    {
        var controller = Map.Controller!;
        var player = controller.Player;
        player.Level = 6;
        player.GetItem("FreeRoamFuel")!.Amount = 1;
        player.Checkpoints.SetPassed(Checkpoint.PlayerLevel(6), controller.Pipeline.Time);
        var home = Map.GameLocation;

        controller.StartFreeRoam();
        _game.Popup<StartOfFreeRoamPopUp>();
        Assert.False(controller.MapInteractive);
        // The map doesn't wait for what comes in between.
        PopupManager.Instance.Open<MessagePopup>(_ => { });
        _game.Popup<MessagePopup>();
        _game.Until(() => !PopupManager.Instance.IsOpen<StartOfFreeRoamPopUp>());
        PopupManager.Instance.Close<MessagePopup>();
        Assert.True(controller.MapInteractive);
        Assert.Equal(0, player.GetFreeRoamCount());
        // Whoever leaves the game before his first step comes back to this place.
        Assert.InRange(home.DistanceTo(new((double)player.FreeRoamLastLongitude, (double)player.FreeRoamLastLatitude)), 0, 20);

        // A finger that walks doesn't tap what came under it.
        _told.Clear();
        _game.Run(1);
        var input = _game.World.Use<InputService>();
        foreach (var (seconds, taps) in (ReadOnlySpan<(float, int)>)[(2, 0), (0.1f, 1)])
        {
            input.Press(0, new(100, 700));
            _game.Run(seconds);
            input.Release(0, new(100, 700));
            _game.Run(0.1f);
            Assert.Equal(taps, _told.Count(told => told == GameEvent.BackgroundClick));
        }

        Assert.True(home.DistanceTo(Map.GameLocation) > 5);

        _told.Clear();
        controller.SwitchFreeRoamAutoMoveIfNeeded(true);
        _game.Until(() => home.DistanceTo(Map.GameLocation) > 60);
        // Tea is no slower than running.
        var begin = Map.GameLocation;
        _game.Run(2);
        Assert.True(begin.DistanceTo(Map.GameLocation) > 12);
        _game.Until(() => _told.Contains(GameEvent.OnFreeRoamLocationUpdated));
        var shown = 0;
        PopupManager.Instance.Open<MessagePopup>(popup => shown++);
        _game.Until(() => shown > 0);
        Assert.False(controller.IsFreeRoamAutoMoveEnabled);
        PopupManager.Instance.CloseAll();

        // Whoever builds leads something else over the map.
        PopupManager.Instance.Open<BuildablePlacementPopup>(_ => { });
        _game.Run(1);
        controller.SwitchFreeRoamAutoMoveIfNeeded(true);
        Assert.False(controller.IsFreeRoamAutoMoveEnabled);
        PopupManager.Instance.Close<BuildablePlacementPopup>();
        _game.Run(1);
        controller.SwitchFreeRoamAutoMoveIfNeeded(true);
        Assert.True(controller.IsFreeRoamAutoMoveEnabled);

        // The time to walk is over, then that to stay.
        player.FreeRoamStartedTimestamp -= 3_600_000;
        player.FreeRoamEndedTimestamp = controller.Pipeline.Time - 1;
        _game.Until(() => _told.Contains(GameEvent.OnFreeRoamExtensionStarted));
        Assert.True(player.IsFreeRoaming);
        Assert.Single(_told, GameEvent.OnFreeRoamExtensionStarted);
        player.FreeRoamExtendedTimeEndTimestamp = controller.Pipeline.Time - 1;
        _game.Popup<EndOfFreeRoamPopup>();
        _game.Until(() => !PopupManager.Instance.IsOpen<EndOfFreeRoamPopup>());
        Assert.Contains(GameEvent.OnFreeRoamEnded, _told);
        Assert.False(player.IsFreeRoaming);
        Assert.InRange(home.DistanceTo(Map.GameLocation), 0, 20);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Whoever_goes_home_early_sees_lights_in_place_of_the_question()
    {
        Map.Controller!.EndFreeRoamWithPopUp(requiresConfirmation: true);
        var popup = _game.Popup<EndOfFreeRoamPopup>();
        _game.Run(1);
        Assert.Equal((1, 0), (popup._actionPromptFadeController.CurrentAlpha, popup._loadingFadeController.CurrentAlpha));
        popup.OnStopClick();
        _game.Run(1.2f);
        Assert.Equal((0, 1), (popup._actionPromptFadeController.CurrentAlpha, popup._loadingFadeController.CurrentAlpha));
        _game.Until(() => !PopupManager.Instance.IsOpen<EndOfFreeRoamPopup>());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Whoever_leaves_the_question_open_goes_home_when_his_time_is_over()
    {
        Map.Controller!.EndFreeRoamWithPopUp(requiresConfirmation: true);
        _game.Popup<EndOfFreeRoamPopup>();
        Map.Controller.Player.IsFreeRoaming = true;
        _game.Until(() => !PopupManager.Instance.IsOpen<EndOfFreeRoamPopup>());
        Assert.False(Map.Controller.Player.IsFreeRoaming);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Each_day_a_parcel_lies_on_the_bikes_rack()
    {
        var controller = Map.Controller!;
        var player = controller.Player;
        var bike = AbilityMenuController.Instance!.Bike;
        _game.Run(2);
        Assert.False(bike.Owner.Active);
        player.ProductSubscriptions.Add(new ProductSubscription(ProductSubscription.TolvarsBikeID) { ExpirationDate = controller.Pipeline.Time + 86_400_000 });
        _game.Until(() => bike.Owner.Active);
        bike.Activate();
        _game.Until(() => bike.IsOpen && bike.ClaimDailyRewardButton.Owner.ActiveInHierarchy);

        var coins = player.GetItemAmount(CurrencyHelpers.SoftCurrency);
        bike.ClaimDailyRewardButton.Click();
        Assert.True(player.GetItemAmount(CurrencyHelpers.SoftCurrency) > coins);
        _game.Until(() => !bike.ClaimDailyRewardButton.Owner.Active);

        // The days before it goes are told in time.
        var time = new TolvarsBikeViewModel(controller.Pipeline, player);
        foreach (var (days, told) in ((double, string)[])[(3.1, "None"), (2.9, "Warning"), (0.9, "Critical")])
        {
            player.ProductSubscriptions[0].ExpirationDate = controller.Pipeline.Time + (long)(days * 86_400_000);
            Assert.Equal(told, time.None ? "None" : time.Warning ? "Warning" : time.Critical ? "Critical" : "");
        }

        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Survivors_follow_the_player_until_he_leaves_them()
    {
        // Whoever was let go by a newer version comes as somebody else.
        _game.World.Use<Preferences>().Set("RescueeIDList", "Rescuee_B,Gone");
        Rescuees.SetRescueeCount(1);
        var place = Rescuees.RescueeTarget!.Position;
        Rescuees.GainRescuees(["Rescuee_C", "Rescuee_A"], place + new Vector3(120, 0, 0));
        _game.Run(10);
        var figures = Figures();
        Assert.Equal(["Rescuee_B", "Rescuee_C", "Rescuee_A"], figures.Select(figure => figure.Id));
        Assert.Equal("Rescuee_B,Rescuee_C,Rescuee_A", _game.World.Use<Preferences>().GetText("RescueeIDList"));
        Assert.All(figures, figure => Assert.InRange(Vector3.Distance(figure.Transform.Position, place), 0, 90));

        // The player is in another town now.
        figures[0].Transform.Position += new Vector3(40000, 0, 0);
        _game.Run(1);
        Assert.InRange(Vector3.Distance(figures[0].Transform.Position, place), 0, 90);

        // Nobody stands inside the player or a survivor.
        var player = Rescuees.RescueeTarget.Parent!;
        var rotling = _game.World.Copy(MapAssetHolder.Instance.GetMapRotlingVisual(RotlingType.Regular)).Transform;
        rotling.Position = player.Position;
        figures.ForEach(figure => figure.Transform.Position = player.Position);
        _game.Run(5);
        foreach ((var one, var other) in figures.SelectMany(one => figures.Select(other => (one.Transform, other.Transform))
            .Where(pair => pair.Item2 != one.Transform).Append((one.Transform, player)).Append((one.Transform, rotling)))
            .Append((rotling, player)))
            Assert.True(Vector3.Distance(one.Position, other.Position) > 4);

        Rescuees.RefreshRescuees();
        Assert.Equal(figures.Count, Rescuees.RescueeTarget.Children.Count);
        Rescuees.UseRescuees(2, place);
        _game.Until(() => Figures() is [{ Id: "Rescuee_A", FavouriteDistance: 10 }]);
        Rescuees.SetRescueeCount(0);
        Assert.Empty(Figures());
        Assert.Empty(_game.Problems);

        static List<MapRescueeBehaviour> Figures() => Rescuees.MapRescueeContainer.GetAllBelow<MapRescueeBehaviour>(includeInactive: true);
    }

    [Fact]
    public void Whoever_was_freed_looks_the_same_on_the_map_also_when_nothing_is_chosen_there()
    {
        var controller = Map.Controller!;
        controller.ClearSelection();
        controller.Player.Inventory.RemoveAll(item => item.Id == "Rescuee");
        controller.Player.Inventory.Add(new ItemModel { Id = "Rescuee", Amount = 1 });
        controller.Player.LastCombatResults = new() { Rescuees = ["Rescuee_E"] };
        controller.SessionState.ShowReturnFromCombatActivitiesOnMap = true;
        controller.OnMapReady();
        Assert.Equal("Rescuee_E", Assert.Single(Rescuees.MapRescueeContainer.GetAllBelow<MapRescueeBehaviour>(includeInactive: true)).Id);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Beginners_are_shown_what_they_can_reach_and_nobody_else()
    {
        var mostLevel = Ged.Instance.GetConfig<int>("Tutorial.FarTapMaxLevel");
        Map.Controller!.Player.Level = (ushort)mostLevel;
        GoToMission();
        var highlight = StoryManager.Instance.Highlight!;
        _game.Run(10);
        Assert.False(highlight.Owner.Active);
        _game.Until(() => highlight.Owner.Active);

        // Whoever looks at something else has his reasons.
        PopupManager.Instance.Open<MessagePopup>(popup => { });
        _game.Until(() => !highlight.Owner.Active);
        PopupManager.Instance.CloseAll();
        Map.Controller!.Player.Level = (ushort)(mostLevel + 1);
        _game.Run(25);
        Assert.False(highlight.Owner.Active);
        Assert.Empty(_game.Problems);
    }

    private void GoToMission()
    {
        var marker = _game.FindMarker(MapMarkerType.Encounter);
        _game.GoTo(marker);
        Map.Controller!.LookAtMapMarker(marker, animate: false);
    }
}
