namespace Ashmere.Tests;

using Ashmere.Map;
using Ashmere.StoryEngine;
using Vector2 = System.Numerics.Vector2;

/// <summary>Missions on the map of the running game.</summary>
public sealed class MarkerTests : IDisposable
{
    private readonly GameRun _game = new();
    private readonly MapMarkerManager _markers;

    public MarkerTests()
    {
        _game.EnterMap();
        _markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => _markers.NearbyMarkers.Count > 30);
    }

    private static MapState Map => GameRun.States.CurrentState!.GetParent<MapState>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_comes_near_reads_what_waits_there_and_may_choose_it()
    {
        var marker = FindMission(MissionType.Encounter, farther: 150);
        Assert.Null(marker.HUD);
        _game.GoTo(marker);
        Assert.True(marker.IsInRange && marker.Visualization.Active && marker.HUD != null);

        _game.Until(() => Map.Controller!.MapInteractive);
        // On the head of somebody who waits there.
        var finger = _markers.MapCamera.GetCamera().WorldToScreen(marker.Transform.Position + new System.Numerics.Vector3(0, 10, 0));
        var input = _game.World.Use<InputService>();
        input.Press(0, new Vector2(finger.X, finger.Y));
        _game.Run(0.3f);
        // It answers before the finger lifts.
        Assert.True(marker.Button.Scale < 0.9f);
        Assert.False(Map.Controller!.SessionState.MapSelection.HasSelection());
        input.Release(0, new Vector2(finger.X, finger.Y));
        _game.Run(0.3f);
        Assert.True(Map.Controller!.SessionState.MapSelection.IsMaximized());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Nothing_points_at_a_marker_under_the_open_menu_or_the_curtain()
    {
        var marker = FindMission(MissionType.Encounter, farther: 150);
        _game.GoTo(marker);
        _game.Until(() => Map.Controller!.MapInteractive && marker.HUD?.HighlightTarget is { IsInSight: true });
        var menu = _game.ShowContextMenu();
        menu.Maximize();
        Assert.False(marker.HUD!.HighlightTarget!.IsInSight);
        _game.Run(1);
        Assert.Equal(0, marker.HUD.Group.Alpha);
        menu.Minimize();
        _game.Run(1);
        Assert.True(marker.HUD.HighlightTarget.IsInSight);

        // Nor through the curtain, however far that has opened.
        PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(1, 0, 4, 2.5f));
        var hides = _game.Popup<TransitionHUD>();
        _game.Run(0.5f);
        PopupManager.Instance.CloseHud<TransitionHUD>(null);
        _game.Until(() =>
        {
            Assert.NotEqual(hides.Visible, marker.HUD.HighlightTarget.IsInSight);
            return !hides.Visible;
        });
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_button_beside_the_player_makes_room_for_a_marker()
    {
        var marker = FindMission(MissionType.Encounter, farther: 150);
        _game.GoTo(marker);
        _game.Until(() => Map.Controller!.MapInteractive);
        var button = _game.ShowContextMenu().ContextMenuButton;
        Place(aside: 600);
        Assert.Equal(114, button.Rect.AnchoredPosition.X);
        Place(aside: 0);
        Assert.Equal(-114, button.Rect.AnchoredPosition.X);
        Assert.Empty(_game.Problems);

        // In pixels from where the button lies. Who else stands near would have a say.
        void Place(float aside)
        {
            foreach (var other in _markers.MapMarkers.Values.Where(other => other != marker))
                other.MoveTo(new System.Numerics.Vector3(0, 0, 5000), other.GeoPosition);
            var feet = Map.Controller!.GetAvatarPlace();
            var ray = _markers.MapCamera.GetCamera().RayThrough(feet + new Vector2(114 * button.Owner.GetAbove<Canvas>()!.ScaleFactor + aside, 0));
            marker.MoveTo(ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y), marker.GeoPosition);
            _game.Run(1.5f);
        }
    }

    [Fact]
    public void Who_chooses_a_far_mission_is_told_of_it_and_sees_it_on_arrival()
    {
        var marker = FindMission(MissionType.Encounter, farther: 150);
        _game.Until(() => Map.Controller!.MapInteractive);
        Map.Controller!.LookAtMapMarker(marker, animate: false);
        Map.Controller.SelectMarker(marker);
        var feed = _game.Popup<MessageFeedPopup>().TopFeed;
        _game.Until(() => feed.ShownMessages is [MissionOutOfReachMessage { Visible: true }]);
        var faces = ((MissionOutOfReachMessage)feed.ShownMessages[0]).RotlingsListRoot;
        Assert.Equal(
            MissionFlavorHelper.GetExpectedTypes(marker.MissionPoint.Flavor).Count, faces.Active ? faces.Transform.Children.Count(face => face.Owner.Active) : 0);
        Assert.NotNull(marker.HUD?.HighlightTarget);

        // Nobody prepares for one fight and finds himself in another one.
        _game.GoTo(marker);
        var sheet = _game.Popup<MapEncounterPopup>();
        _game.Run(2);
        Assert.Equal(PopupBase.PopupState.Open, sheet.State);
        marker.MissionPoint.OverrideSubtypeId = Ged.Instance.MissionSubtype!.First(row => row.MissionType == MissionType.Encounter && row != marker.MissionSubtype).Id;
        _game.Run(1);
        Assert.NotEqual(PopupBase.PopupState.Open, sheet.State);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Who_turns_to_something_else_on_his_way_is_left_alone_on_arrival()
    {
        var marker = FindMission(MissionType.Encounter, farther: 150);
        _game.Until(() => Map.Controller!.MapInteractive);
        Map.Controller!.SelectMarker(marker);
        Assert.True(Map.Controller.SessionState.MapSelection.IsMaximized());
        // To what he has, at the window's upper edge.
        var input = _game.World.Use<InputService>();
        var coins = _game.World.Find<CurrencyHUD>()!;
        var place = coins.Owner.GetAbove<Canvas>()!.WorldToScreen(coins.Rect.ToWorld(new System.Numerics.Vector3(coins.Rect.Corner + coins.Rect.Size / 2, 0)));
        input.Press(0, place);
        _game.Run(0.1f);
        input.Release(0, place);

        _game.GoTo(marker);
        _game.Run(3);
        Assert.False(Map.Controller.IsDetailsViewOpen());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Escape_closes_a_card_before_the_sheet_that_it_lies_over_and_the_space_bar_closes_neither()
    {
        var marker = FindMission(MissionType.Encounter, farther: 0);
        _game.GoTo(marker);
        _game.Until(() => Map.Controller!.MapInteractive);
        Map.Controller!.SelectMarker(marker);
        _game.Popup<MapEncounterPopup>().OnWeaponDetailsButtonClicked();
        _game.Popup<ItemDetailsPopup>();
        Assert.Equal((true, true), Press(Key.Space));
        Assert.Equal((false, true), Press(Key.Escape));
        Assert.Equal((false, false), Press(Key.Escape));
        Assert.Empty(_game.Problems);

        (bool Card, bool Sheet) Press(Key key)
        {
            _game.World.Use<InputService>().KeyDown(key);
            _game.Run(0.1f);
            _game.World.Use<InputService>().KeyUp(key);
            _game.Run(1);
            return (PopupManager.Instance.IsOpen<ItemDetailsPopup>(), PopupManager.Instance.IsOpen<MapEncounterPopup>());
        }
    }

    [Fact]
    public void A_tired_hero_is_healed_on_the_way_into_the_fight()
    {
        var marker = FindMission(MissionType.Encounter, farther: 0);
        _game.GoTo(marker);
        _game.Until(() => Map.Controller!.MapInteractive);
        var player = Map.Controller!.Player;
        player.Heroes.RemoveAll(hero => hero.Id == player.CurrentCompanionId);
        player.Heroes.Add(new HeroModel { Id = player.CurrentCompanionId!, FatiguedUntilUtcUnixMs = Map.Controller!.Pipeline.Time + 600_000 });
        Map.Controller!.SelectMarker(marker);
        var sheet = _game.Popup<MapEncounterPopup>();
        Assert.True(sheet.HealAndFight.Active && !sheet.FightButton.Owner.Active);

        // Without ammunition there is no fight, so the soup isn't spent either.
        var food = player.GetFood(Ged.Instance)!.Amount;
        var ammo = player.GetItem(CurrencyHelpers.Ammo)!;
        (var had, ammo.Amount) = (ammo.Amount, 0);
        sheet.OnHealAndFightClicked();
        Assert.Equal((food, null), (player.GetFood(Ged.Instance)!.Amount, player.Mission));

        ammo.Amount = had;
        sheet.OnHealAndFightClicked();
        Assert.Equal(food - 1, player.GetFood(Ged.Instance)!.Amount);
        Assert.NotNull(player.Mission);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_weapon_on_offer_tells_what_the_fight_costs_and_the_advised_one_makes_it_easiest()
    {
        var marker = FindMission(MissionType.Encounter, farther: 0);
        _game.GoTo(marker);
        _game.Until(() => Map.Controller!.MapInteractive);
        Map.Controller!.Player.Inventory.Add(new ItemModel { Id = "Nettle", Amount = 1, Level = 12 });
        Map.Controller.SelectMarker(marker);
        var sheet = _game.Popup<MapEncounterPopup>();
        sheet.OnChooseWeaponButtonClicked();
        var offer = (MapEncounterPopup.SelectorViewModel)sheet.Selector.ViewModel!;
        var difficulties = offer.List.ConvertAll(weapon =>
        {
            offer.Event("Select", weapon, null);
            Assert.Equal(sheet.MissionTotalCostLabel.Text, weapon.FightCost);
            return ((MapEncounterPopup.MissionViewModel)sheet.MissionController.ViewModel!).DifficultyDelta;
        });
        Assert.True(difficulties.Distinct().Count() > 1);
        Assert.Equal(difficulties.Min(), difficulties[offer.List.IndexOf(offer.List.MaxBy(weapon => int.Parse(weapon.ItemLevel))!)]);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Whoever_lacks_ammunition_is_led_to_the_nearest_chest()
    {
        _game.Until(() => Map.Controller!.MapInteractive);
        Map.Controller!.Player.GetItem(CurrencyHelpers.Ammo)!.Amount = 0;
        Assert.False(Map.Controller.CheckEnergy(FindMission(MissionType.Encounter, farther: 0).MissionPoint));
        _game.Popup<ShopOutOfCurrencyPopup>().OnOkButton();
        _game.Until(() => Map.Controller.SessionState.MapSelection.HasSelection());
        var chest = _markers.NearbyMarkers.Where(marker => marker.MarkerType == MapMarkerType.Stash).MinBy(marker => marker.DistanceFromPlayer)!;
        Assert.True(chest.IsSelected && chest.TellsWay);
        Assert.Equal(Map.Controller.GetHeadingTo(chest.GeoPosition), _markers.MapCamera.GetTargetHeading(), 1f);

        // He gets what he came for.
        _game.GoTo((MapMissionMarker)chest);
        _game.Until(() => Map.Controller.Player.GetItemAmount(CurrencyHelpers.Ammo) > 0);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Whoever_reads_that_he_lacks_ammunition_when_he_is_in_the_shop_already_stays_there()
    {
        var mission = FindMission(MissionType.Encounter, farther: 0).MissionPoint;
        MapViewState.KeepMapVisibleOnExit = false;
        GameRun.States.ApplyStateTransition("shop");
        _game.Until(() => !_markers.Owner.Active);
        Map.Controller!.Player.GetItem(CurrencyHelpers.Ammo)!.Amount = 0;
        Assert.False(Map.Controller.CheckEnergy(mission));
        _game.Popup<ShopOutOfCurrencyPopup>().OnOkButton();
        _game.Run(1);
        Assert.True(PopupManager.Instance.IsOpen<ShopPopup>());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_tap_opens_a_stash_which_rests_until_it_is_filled_again()
    {
        var player = Map.Controller!.Player;
        var marker = FindMission(MissionType.Stash, farther: 0);
        _game.GoTo(marker);
        var before = player.Inventory.Sum(item => item.Amount);
        _game.Until(() => Map.Controller!.MapInteractive);
        var guide = StoryManager.Instance.Guide;
        guide.Say(feed => feed.PostNote("A lesson"), isOverWhenRead: false);
        Map.Controller!.SelectMarker(marker);
        var stash = _game.Popup<StashPopup>();
        _game.Run(0.1f);
        Assert.False(guide.IsGuiding); // Its words would lie over the cards.
        Assert.True(player.Inventory.Sum(item => item.Amount) > before);
        Assert.False(Map.Controller!.SessionState.MapSelection.HasSelection());
        // A key takes them as well as a tap, and nothing behind them.
        var input = _game.World.Use<InputService>();
        _game.Until(() =>
        {
            input.KeyDown(Key.Enter);
            _game.Run(0.1f);
            input.KeyUp(Key.Enter);
            return stash.State == PopupBase.PopupState.Closed;
        });
        Assert.Equal(0, PopupManager.Instance.GetOpenPopupCount());
        // Nobody has to wait until the last card has flown.
        _game.Run(0.1f);
        Assert.True(stash.DismissedAnimationRoot.Transform.ChildCount > 0);
        Assert.True(guide.IsGuiding);
        guide.StopTalking();
        Assert.False(input.Under(_game.World.Use<Screen>().Size / 2)?.Transform.IsBelow(stash.Transform) == true);
        _game.Run(0.5f);
        Assert.True(marker.IsInCooldown && !marker.IsInteractable());
        Assert.True(marker.Visualization.Active && marker.HUD != null); // The empty chest stays, with the time left.

        // Friends who come to a flare could open it. What they couldn't reach is pale.
        _markers.OnPlacableBuildingMoved(marker.Transform.Position);
        _game.Run(0.5f);
        Assert.False(marker.IsInCooldown);
        var far = _markers.NearbyMarkers.Find(other => other is { OnScreen: true, IsInReachOfFlare: false, DistanceFromPlayer: > 200 })!;
        Assert.Equal((1, 0.6f), (marker.HUD.Group.Alpha, far.HUD!.Group.Alpha));
        _markers.ExitBuildablePlacementMode();
        _game.Run(0.5f);
        Assert.True(marker.IsInCooldown);
        Assert.Equal((1, 0), (marker.HUD.Group.Alpha, far.HUD.Group.Alpha));

        player.VisitedMissions[marker.MissionPoint.MissionKey].ExpireTimeUtcUnixMs = 0;
        _game.Run(0.5f);
        Assert.True(marker.IsInteractable());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Whoever_keeps_the_places_hears_which_are_shown_and_which_are_played()
    {
        var register = new PlaceRegister();
        _game.World.Use<OutsideServices>().Places = register;
        _game.World.Use<DesktopPlace>().Choose("48.3, 11.4");
        _game.Until(() => register.Reports.Count > 0 && !_markers.IsUpdatingRegions());
        var stash = FindMission(MissionType.Stash, farther: 0);
        Assert.All(register.Reports, report => Assert.True(report.IsPresented && _markers.MapMarkers["M-" + report.PlaceId].MissionPoint!.PoiType != "generated"));

        stash.MissionPoint.PoiType = "generated";
        Map.Controller!.OpenStash(stash.MissionPoint, stash);
        Assert.DoesNotContain((stash.MissionPoint.Id, false), register.Reports);
        stash = FindMission(MissionType.Stash, farther: stash.DistanceFromPlayer);
        stash.MissionPoint.PoiType = "park";
        Map.Controller!.OpenStash(stash.MissionPoint, stash);
        Assert.Contains((stash.MissionPoint.Id, false), register.Reports);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_sign_may_be_drawn_anew_before_its_place_has_found_the_next_mission()
    {
        var marker = FindMission(MissionType.Encounter, farther: 0);
        _game.GoTo(marker);
        marker.MissionPoint.Conceal(startOfDayMs: 0, scheduleItemUid: 0);
        marker.RefreshContent();
        _game.Run(0.3f);
        Assert.True(marker.MissionPoint.IsRevealed());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_camp_shows_with_the_right_level_and_its_covers_tell_how_rare_it_is()
    {
        var camp = FindMission(MissionType.RaiderBase, farther: 0);
        _game.World.Use<DesktopPlace>().Place = camp.GeoPosition.AddMeters(0, -30);
        _game.Until(() => camp.DistanceFromPlayer < 40);
        _game.Run(1);
        Assert.False(camp.IsInRange);

        // A new level shows at once what it brings.
        Map.Controller!.Player.Checkpoints.SetPassed(Checkpoint.PlayerLevel(10), Map.Controller.Pipeline.Time);
        _game.GoTo(camp);
        var kind = camp.DynamicRarity switch { ItemRarity.Rare => 2, ItemRarity.Epic => 3, _ => 1 };
        Assert.Equal(kind + 1, camp.Visualization.Transform.Children.Count(child => child.Owner.Name.StartsWith("MapRaiderCover" + kind)));
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void After_fifty_visits_there_are_no_more_objects_than_after_five()
    {
        Hop(5);
        var (markers, objects) = (CountLasting(), CountObjects());
        Assert.True(objects > markers);
        Hop(45);
        Assert.Equal(markers, CountLasting());
        Assert.InRange(CountObjects(), markers, objects + 10);
        Assert.Empty(_game.Problems);

        void Hop(int times)
        {
            for (var i = 0; i < times; i++)
            {
                _game.World.Use<DesktopPlace>().Choose(i % 2 == 0 ? "48.3, 11.4" : "48.2, 11.5");
                _game.Run(1);
                _game.Until(() => !_markers.IsUpdatingRegions() && _markers.NearbyMarkers.Count > 30);
            }
        }
    }

    [Fact]
    public void A_lesson_puts_its_own_missions_on_the_map()
    {
        Map.Controller!.Player.VisitedMissions["FakeLocation/Harbour.Quay"] = new MissionModel();
        GameRun.States.GlobalState!.LocationService.MoveToFakeLocation("Harbour");
        _game.Until(() => _markers.HasFakeLocationLoaded());
        Assert.Equal(["M-Harbour.Market", "M-Harbour.Quay", "M-Harbour.Shed"], _markers.MapMarkers.Keys.Order());
        Assert.Equal("FakeLocation/Harbour.Quay", _markers.MapMarkers["M-Harbour.Quay"].MissionPoint!.MissionKey);
        _game.Run(2);
        Assert.Equal("Rescue", ((MapMissionMarker)_markers.MapMarkers["M-Harbour.Quay"]).MissionSubtype!.Id);
        // Whoever has played there looks that way when he comes back.
        var way = _markers.MapMarkers["M-Harbour.Quay"].Transform.Position - _markers.CoordinatesToWorldSpace!(Map.GameLocation);
        Assert.Equal(0, Angles.Difference(float.RadiansToDegrees(float.Atan2(way.X, way.Z)), _markers.MapCamera.GetTargetHeading()), 0.5f);

        Assert.True(GameRun.States.GlobalState.LocationService.TryLeaveFakeLocation());
        _game.Until(() => _markers.MapMarkers.Count > 30);
        Assert.DoesNotContain("M-Harbour.Quay", _markers.MapMarkers.Keys);
        Assert.Empty(_game.Problems);
    }

    /// <summary>Markers and figures, also those that wait for the next place.</summary>
    private int CountObjects() => _game.World.ActiveScene.Roots.Concat(_game.World.Survivors.Roots)
        .Sum(root => root.GetAllBelow<MapMarker>(includeInactive: true).Count() + root.GetAllBelow<FigureView>(includeInactive: true).Count());

    /// <summary>Missions of the day come and go.</summary>
    private int CountLasting() => _markers.MapMarkers.Values.Count(marker => marker.MissionPoint is not { Dynamic: true });

    private MapMissionMarker FindMission(MissionType type, float farther) => _markers.MapMarkers.Values.OfType<MapMissionMarker>()
        .Where(marker => marker.MissionPoint.Type == type && !marker.MissionPoint.Dynamic && marker.DistanceFromPlayer > farther)
        .MinBy(marker => marker.DistanceFromPlayer)!;
}
