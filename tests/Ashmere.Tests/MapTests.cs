namespace Ashmere.Tests;

using System.Numerics;
using System.Runtime.CompilerServices;
using Ashmere.Map;
using Ashmere.StoryEngine;
using Korvane.Sdk.Math;

/// <summary>The player on the map of the running game.</summary>
public sealed class MapTests : IDisposable
{
    private readonly GameRun _game = new();

    public MapTests() => _game.EnterMap();

    private static MapState Map => GameRun.States.CurrentState!.GetParent<MapState>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_player_walks_with_the_keys()
    {
        _game.Run(2);
        Assert.NotNull(_game.World.Find<DesktopHint>());
        var start = Map.GameLocation;
        Map.Controller!.GetCamera().SetTargetHeading(1, animate: false); // at 0 it turns to the first fight, as soon as that is known
        _game.World.Use<InputService>().KeyDown(Key.W);
        _game.Run(10);
        _game.World.Use<InputService>().KeyUp(Key.W);
        _game.Run(2);
        Assert.InRange(start.DistanceTo(Map.GameLocation), 10, 21);
        Assert.True(Map.GameLocation.Latitude > start.Latitude);
        Assert.Null(_game.World.Find<DesktopHint>());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_player_sets_off_at_once_also_after_the_window_was_hidden()
    {
        DeviceClock.Source = new ScriptClock(_game.World.Clock);
        _game.Run(2);
        _game.World.SetPaused(true);
        _game.Run(12);
        _game.World.SetPaused(false);
        var start = Map.GameLocation;
        _game.World.Use<InputService>().KeyDown(Key.W);
        _game.Run(1);
        Assert.InRange(start.DistanceTo(Map.GameLocation), 1, 2);
    }

    [Fact]
    public void The_map_stays_until_the_page_of_cards_covers_it()
    {
        Assert.Null(PopupManager.Instance.GetFromCache<CollectionPopup>());
        PopupManager.Instance.GetFromCache<MapHUD>()!.CollectionButton.Clicked.Tell();
        var map = _game.World.Find<MapViewRoot>()!.Owner;
        _game.Until(() => !map.Active);
        Assert.DoesNotContain(PopupManager.Instance.GetFromCache<CollectionPopup>()!.Owner.GetAllBelow<IPopupMotion>(), part => part.Moves);
    }

    [Fact]
    public void A_page_covers_the_map_whatever_the_player_taps_there_meanwhile()
    {
        var map = _game.World.Find<MapViewRoot>()!.Owner;
        var marker = _game.FindMarker(MapMarkerType.Encounter);
        _game.GoTo(marker);
        foreach (var page in (string[])["storyline", "questsandbattlepass", "quests", "tournament", "social"])
        {
            MapViewState.KeepMapVisibleOnExit = page != "social";
            GameRun.States.ApplyStateTransition(page);
            _game.Until(() => GameRun.States.CurrentState is MapScreenState);
            marker.OnClick();
            _game.Until(() => !map.Active);
            Assert.False(PopupManager.Instance.IsArriving, $"The map goes before {page} covers it.");
            _game.Run(0.5f);
            Assert.True(GameRun.States.CurrentState is MapScreenState, $"The map comes back in place of {page}.");
            Assert.False(PopupManager.Instance.IsOpen<MapEncounterPopup>());
            PopupManager.Instance.CloseAll();
            GameRun.States.ApplyStateTransition(page == "storyline" ? "map" : "close");
            _game.Until(() => GameRun.IsOnMap && map.Active);
        }
    }

    [Fact]
    public void The_bar_stands_on_its_pages_also_for_who_comes_from_a_map_without_it()
    {
        var hud = PopupManager.Instance.GetFromCache<MapHUD>()!;
        foreach (var page in (string[])["quests", "inventory", "shop"])
        {
            hud.ShowBottomElements(false);
            GameRun.States.ApplyStateTransition(page);
            _game.Until(() => GameRun.States.CurrentState is MapScreenState && !PopupManager.Instance.IsArriving);
            Assert.True(hud.BottomNavigation.Active, page);
            GameRun.States.ApplyStateTransition("close");
            _game.Until(() => GameRun.IsOnMap);
        }
    }

    [Fact]
    public void In_a_wide_window_the_bar_beside_a_sheet_leads_on_at_once_unless_a_lesson_needs_the_sheet()
    {
        _game.World.Use<Screen>().Size = new(1920, 1080);
        var hud = PopupManager.Instance.GetFromCache<MapHUD>()!;
        var marker = _game.FindMarker(MapMarkerType.Encounter);
        _game.GoTo(marker);
        marker.OnClick();
        var sheet = _game.Popup<MapEncounterPopup>();
        StoryManager.Instance.BeginChapter<WaitForCombat104>();
        _game.Run(1);
        Assert.Null(_game.World.Use<InputService>().Reach(hud.CollectionButton.Owner));
        StoryManager.Instance.EndOfStory(true);

        _game.Click(hud.CollectionButton.Owner);
        _game.Popup<CollectionPopup>();
        Assert.False(PopupManager.Instance.IsOpen(sheet));
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_menu_beside_the_player_closes_when_he_walks_on_and_not_for_a_parcel()
    {
        _game.Run(2);
        var menu = _game.ShowContextMenu();
        menu.Maximize();
        GameRun.States.GlobalState!.Player!.AwardedRewards.Add(
            new() { ID = "GachaQuest", Source = GachaSource.InitBattlePass, Items = [new() { Id = "SoftCurrency", Amount = 9 }] });
        _game.Run(3);
        Assert.True(menu.MenuState == ContextMenuState.Maximized && !PopupManager.Instance.IsOpen<WarningPopup>());
        _game.World.Use<InputService>().KeyDown(Key.W);
        _game.Run(0.1f);
        _game.World.Use<InputService>().KeyUp(Key.W);
        Assert.Equal(ContextMenuState.Minimized, menu.MenuState);
        _game.Popup<WarningPopup>();
    }

    [Fact]
    public void Words_cut_off_no_sign_of_the_map()
    {
        var marker = _game.FindMarker(MapMarkerType.Encounter);
        _game.GoTo(marker);
        _game.World.Find<MapMarkerManager>()!.Controller.LookAtMapMarker(marker, animate: false);
        TopFeed? feed = null;
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => feed = popup.TopFeed);
        _game.Until(() => feed != null);
        feed!.Prompt("Pinch", "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt);
        _game.Run(2);
        var canvas = feed.Owner.GetAbove<Canvas>()!;
        var (sign, words) = (marker.HUD!.Sign.Rect(), (UiRect)feed.ShownMessages[0].Transform);
        Assert.False(marker.HUD.IsCovered);
        feed.MoveDown((canvas.WorldToScreen(words.Position).Y - sign.Owner.GetAbove<Canvas>()!.WorldToScreen(sign.Position).Y) / canvas.ScaleFactor - sign.Height / 2);
        _game.Run(0.1f);
        Assert.True(marker.HUD.IsCovered);
        feed.Clear();
        _game.Run(1);
        Assert.False(marker.HUD.IsCovered);
    }

    [Fact]
    public void Words_leave_free_what_a_hand_shows()
    {
        TopFeed? feed = null;
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => feed = popup.TopFeed);
        _game.Until(() => feed != null);
        feed!.Prompt("Pinch", "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt);
        _game.Run(1);
        var words = (UiRect)feed.ShownMessages[0].Transform;
        var hand = feed.Owner.GetAbove<Canvas>()!.Owner.AddChild(new SceneObject("Hand", new UiRect())).Rect();
        hand.Size = new Vector2(300, 200);
        // Near the upper end, near the lower one, and where nothing has to move.
        foreach (var aside in (float[])[60, -60, -600])
        {
            hand.Position = words.Position + new Vector3(0, aside, 0);
            feed.LeaveFree([hand]);
            _game.Run(0.1f);
            var place = feed.Owner.Rect().AnchoredPosition;
            Assert.True(Foot(words) >= Top(hand) || Top(words) <= Foot(hand));
            feed.LeaveFree([hand]);
            Assert.Equal(place, feed.Owner.Rect().AnchoredPosition);
        }

        // A note that another one has replaced doesn't push that aside.
        feed.MoveDown(0);
        var home = feed.Owner.Rect().AnchoredPosition;
        hand.Position = words.Position;
        feed.PostNote("Too far");
        feed.StandBeside([hand]);
        feed.PostNote("Closed");
        _game.Run(2);
        Assert.Equal(home, feed.Owner.Rect().AnchoredPosition);

        // However much is said, what the player has can be read above.
        feed.Clear();
        feed.Prompt(string.Join(' ', Enumerable.Repeat("Pinch", 30)), "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt);
        _game.Run(2);
        feed.LeaveFree([]);
        Assert.True(Pixel((UiRect)feed.ShownMessages[0].Transform, 1) < Pixel(_game.World.Find<MainHUD>()!.TopHud.Rect(), 0));

        // What comes next stands at the usual place, also when the player is quick.
        feed.PostOutOfRangeMessage(0, null, null, null);
        Assert.Equal(home, feed.Owner.Rect().AnchoredPosition);
        feed.MoveDown(500);
        feed.Clear();
        _game.Run(1);
        feed.PostBadPointReportSuccess(true, "");
        Assert.Equal(home, feed.Owner.Rect().AnchoredPosition);

        static float Pixel(UiRect rect, int corner) => rect.Owner.GetAbove<Canvas>()!.WorldToScreen(Corners(rect)[corner]).Y;

        static float Foot(UiRect rect) => Corners(rect)[0].Y;

        static float Top(UiRect rect) => Corners(rect)[1].Y;

        static Vector3[] Corners(UiRect rect)
        {
            var corners = new Vector3[4];
            rect.WorldCorners(corners);
            return corners;
        }
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void Words_leave_free_the_outer_column_that_they_are_about(int side)
    {
        TopFeed? feed = null;
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => feed = popup.TopFeed);
        _game.Until(() => feed != null);
        var subject = feed!.Owner.GetAbove<Canvas>()!.Owner.AddChild(new UiNode("Subject") { new TrackableUIElement() }.Size(200, 200).Anchor(At.Middle, side * 420, 0)).Rect();
        _game.Run(0.1f);
        feed.StandAsideOf(subject.Owner.Get<TrackableUIElement>()!);
        feed.Prompt("It opens when its column is done", "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt);
        _game.Run(1);
        var words = (UiRect)feed.ShownMessages[0].Transform;
        Assert.True(side * words.ToLocal(subject.Position).X >= (words.Width + subject.Width) / 2);
    }

    [Fact]
    public void A_player_who_stands_still_among_two_hundred_markers_allocates_nothing()
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        // Some of them come and go with the hour.
        _game.Until(() => markers.NearbyMarkers.Count > 150);
        _game.Run(10);
        // The runtime takes its time to find out what is worth compiling well, and until then makes objects for it.
        _game.Until(() => _game.BytesOfUsualFrame() == 0);
    }

    [Fact]
    public void The_settings_send_the_player_to_another_place()
    {
        Assert.False(_game.World.Use<DesktopPlace>().Choose("91, 0"));
        Assert.True(_game.World.Use<DesktopPlace>().Choose("52.0116, 4.3571"));
        _game.Run(3);
        Assert.InRange(new GeoCoordinates(4.3571, 52.0116).DistanceTo(Map.GameLocation), 0, 1);
    }

    [Fact]
    public void A_mission_may_end_while_its_sheet_is_filled_ahead()
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        var frames = 0;
        _game.Until(() =>
        {
            if (++frames % 3 == 0)
                markers.NearbyMarkers.ForEach(marker => marker.MissionPoint?.Conceal(0, 0));
            return frames % 100 == 0 && PopupManager.Instance.GetFromCache<MapEncounterPopup>() != null;
        });
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_map_is_there_wherever_on_earth_the_player_goes()
    {
        foreach (var place in (string[])["-33.86, 151.2", "48.8, 2.3", "-16.8, 179.9999", "21.3, -157.8", "84.9, 15.6", "89.99, 10"])
        {
            _game.World.Use<DesktopPlace>().Choose(place);
            _game.Run(1);
            _game.Until(() => MapView.Instance.ShowsSurroundings);
            Assert.Empty(_game.Problems);
        }

        // Over the date line, and on.
        _game.World.Use<DesktopPlace>().Choose("-16.8, 180");
        _game.World.Use<InputService>().KeyDown(Key.A);
        _game.Run(2);
        Assert.InRange(Math.Abs(Map.GameLocation.Longitude), 179.9999, 180); // The keys go where the camera looks.
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Who_stands_where_the_game_is_not_open_yet_is_told_so_and_cannot_close_it()
    {
        Ged.Instance.Get<Configuration>("Map.PlayableLocations.EnableGeoblocking").BoolValue = true;
        foreach (var corner in Ged.Instance.Where<PlayableArea>(null))
            corner.Longitude /= 100;
        _game.World.Use<DesktopPlace>().Choose("40.71, 1.7");
        _game.Run(3);
        Assert.Null(PopupManager.Instance.GetFromCache<GeoblockingPopup>());
        _game.World.Use<DesktopPlace>().Choose("40.71, -74");
        var popup = _game.Popup<GeoblockingPopup>();
        _game.World.Use<InputService>().KeyDown(Key.Escape);
        _game.Run(1);
        Assert.Equal(PopupBase.PopupState.Open, popup.State);
        Assert.False(PopupManager.Instance.GetFromCache<MapHUD>()!.Visible);

        _game.World.Use<DesktopPlace>().Choose("40.71, 1.7");
        _game.Until(() => PopupManager.Instance.GetFromCache<MapHUD>()!.Visible);
        Assert.Equal(0, PopupManager.Instance.GetOpenPopupCount());
        _game.FindMarker(MapMarkerType.Encounter);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_wheel_zooms_the_map_unless_something_lies_over_it()
    {
        var input = _game.World.Use<InputService>();
        var middle = _game.World.Use<Screen>().Size / 2;
        MapCamera.Zoom = 1;
        _game.Run(2);
        input.TurnWheel(middle, -3);
        _game.Run(1);
        Assert.Equal(0.75f, MapCamera.Zoom, 0.01f);

        PopupManager.Instance.GetFromCache<MainHUD>()!.OnPlayerButtonClicked();
        _game.Popup<PlayerEditPopup>();
        input.TurnWheel(middle, -3);
        _game.Run(1);
        Assert.Equal(0.75f, MapCamera.Zoom, 0.01f);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_search_of_the_map_turns_it_once()
    {
        var camera = Map.Controller!.GetCamera();
        camera.SetHeadingMode(MapHeadingMode.LookAround);
        camera.SetTargetHeading(1, animate: false); // at 0 it turns to the first fight, as soon as that is known
        _game.Run(0.1f);
        MapMarkerManager.FarhavenScanActive = true;
        _game.Run(1.5f);
        Assert.Equal(181, camera.GetHeading(), 10f);
        _game.Run(2);
        Assert.Equal(1, camera.GetHeading(), 0.1f);
        MapMarkerManager.FarhavenScanActive = false;
    }

    [Fact]
    public void The_light_comes_along_to_the_other_side_of_the_earth_and_changes_over_who_stands_still()
    {
        // Where the sun stands highest now.
        var noon = (12 - DeviceClock.Source.GetUtcNow().TimeOfDay.TotalHours) * 15;
        foreach (var (longitude, light) in new[] { (noon, "Day"), (noon > 0 ? noon - 180 : noon + 180, "Night") })
        {
            _game.World.Use<DesktopPlace>().Choose(FormattableString.Invariant($"0, {longitude:0.0000}"));
            _game.Run(3);
            Assert.Equal(light, DeviceHelpers.CombatTimeOfDay());
        }

        var clock = new ScriptClock(_game.World.Clock);
        clock.Set(clock.GetUtcNow().AddHours(12));
        DeviceClock.Source = clock;
        _game.Until(() => DeviceHelpers.CombatTimeOfDay() == "Day");
    }

    [Fact]
    public void A_new_start_leaves_nothing_of_the_old_session_behind()
    {
        var session = Remember();
        GameRun.States.ApplyStateTransition("restartGame");
        _game.Until(() => !GameRun.IsOnMap);
        _game.Until(() => GameRun.IsOnMap);
        _game.Run(1);
        GC.Collect();
        Assert.All(session, part => Assert.False(part.IsAlive, $"Something still refers to the old {part.Target?.GetType().Name}."));
        Assert.Empty(_game.Problems);
    }

    [Theory]
    [InlineData(60_000, true)]
    [InlineData(-1, false)]
    public void Who_roamed_when_the_game_ended_goes_on_while_there_is_time(long timeLeft, bool goesOn)
    {
        RestartRoaming(timeLeft, new GeoCoordinates(2, 1));
        Assert.Equal((goesOn, goesOn), (Map.GlobalState.Player!.IsFreeRoaming, Map.GlobalState.LocationService.IsFreeRoamLocation));
        Assert.Equal(goesOn, Map.GameLocation == new GeoCoordinates(2, 1));
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Who_roamed_over_the_date_line_walks_on()
    {
        RestartRoaming(60_000, new GeoCoordinates(180.001, -16.8));
        Assert.Equal(-179.999, Map.GameLocation.Longitude, 4);
        for (var i = 0; i < 60; i++)
        {
            Map.GlobalState.LocationService.ApplyFreeRoamMovement(-5, 0, 5);
            _game.Run(1 / 30f);
        }

        Assert.InRange(Map.GameLocation.Longitude, 179.99, 180);
        _game.Until(() => MapView.Instance.ShowsSurroundings);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Who_roams_comes_back_to_where_he_stood_and_not_to_where_his_place_was_kept()
    {
        RestartRoaming(60_000, new GeoCoordinates(11.5, 48.2));
        Map.GlobalState.LocationService.ApplyFreeRoamMovement(0, 10, 5);
        _game.Run(1);
        var place = Map.GlobalState.LocationService.GetLastFreeRoamLocation();
        Map.Controller!.ReturnToFreeRoamLocation();
        Assert.NotEqual(48.2, place.Latitude);
        Assert.Equal(place, Map.GlobalState.LocationService.GetLastFreeRoamLocation());
    }

    [Fact]
    public void A_page_left_before_it_has_loaded_stays_closed()
    {
        GameRun.States.ApplyStateTransition("inventory");
        GameRun.States.ApplyStateTransition("close");
        _game.Run(2);
        Assert.True(GameRun.IsOnMap);
        Assert.False(PopupManager.Instance.IsOpen<CollectionPopup>());
        GameRun.States.ApplyStateTransition("inventory");
        _game.Popup<CollectionPopup>();
    }

    [Fact]
    public void What_is_made_ahead_waits_until_a_page_that_closes_has_given_the_map_back()
    {
        // After this one, only the sheet of a fight is left to be filled. A finger holds that up.
        _game.Until(() => PopupManager.Instance.IsOpen<TeamWeaponSelectionPopup>());
        var input = _game.World.Use<InputService>();
        input.Press(1, default);
        GameRun.States.ApplyStateTransition("storyline");
        _game.Popup<StorylinePopup>();
        _game.Run(1);
        input.Release(1, default);
        input.KeyDown(Key.Escape);
        // So long that it would be its turn.
        _game.World.Frame(0.5f);
        Assert.True(GameRun.IsOnMap);
        var sheet = PopupManager.Instance.GetFromCache<MapEncounterPopup>()!;
        Assert.Null(sheet.MissionController.ViewModel);
        _game.Until(() => sheet.MissionController.ViewModel != null);
        Assert.Empty(_game.Problems);
    }

    private void RestartRoaming(long timeLeft, GeoCoordinates place)
    {
        var player = Map.GlobalState.Player!;
        var now = Map.GlobalState.Pipeline.Time;
        player.Level = 6;
        player.Checkpoints.SetPassed(Checkpoint.PlayerLevel(6), now);
        player.IsFreeRoaming = player.IsFreeRoamPaused = true;
        player.FreeRoamStartedTimestamp = player.FreeRoamPauseStartedTimestamp = now - 60_000;
        player.FreeRoamEndedTimestamp = player.FreeRoamExtendedTimeEndTimestamp = now + timeLeft;
        (player.FreeRoamLastLatitude, player.FreeRoamLastLongitude) = ((FixedPoint)place.Latitude, (FixedPoint)place.Longitude);
        GameRun.States.ApplyStateTransition("restartGame");
        _game.Until(() => !GameRun.IsOnMap);
        // The new level may be celebrated first.
        _game.Until(() => GameRun.IsOnMap || GameRun.States.CurrentState is PlayerLevelUpState);
    }

    [Fact]
    public void A_perk_speeds_free_roam_up()
    {
        var controller = Map.GlobalState.PlayerController;
        Assert.Equal(0, controller.GetFreeRoamExtraSpeedMultiplierByTalent());
        controller.Player.Inventory.Add(new ItemModel { Id = "PerkFreeRoamSpeed", Amount = 1, Level = 1 });
        controller.Player.InitPerkTalents(Model.Content.Ged.Instance);
        Assert.Equal(0.05f, controller.GetFreeRoamExtraSpeedMultiplierByTalent(), 3);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] Remember() => [new(Map.GlobalState), new(Map.GlobalState.Player), new(Map), new(Map.Controller), new(Map.Controller!.GetCamera())];
}
