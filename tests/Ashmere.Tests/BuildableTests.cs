namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Map;
using Ashmere.Map.Data;
using Ashmere.StoryEngine;

/// <summary>What players put on the map of the running game.</summary>
public sealed class BuildableTests : IDisposable
{
    private const string Plan = "SafehouseHeroToken", Bait = "BaitEasy", Flare = "RallyFlag";

    private readonly GameRun _game = new();
    private readonly MapMarkerManager _markers;

    public BuildableTests()
    {
        _game.EnterMap(9);
        _markers = _game.World.Find<MapMarkerManager>()!;
        Give(Plan, 3);
        Give(Bait, 3);
        Give(Flare, 1);
        _game.Until(() => _markers.NearbyMarkers.Count > 30 && !_markers.IsUpdatingRegions());
    }

    private static MapController Controller => GameRun.States.CurrentState!.GetParent<MapState>().Controller!;

    private BuildablePlacementPopup Popup => _game.Popup<BuildablePlacementPopup>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_house_stands_where_there_is_room_and_grows_before_everybody()
    {
        Choose(Plan);
        LeadTo(FreeSpot());
        Popup.BuildButton.Clicked.Tell();
        _game.Until(() => Find<MapMarkerSafehouse>() != null);
        var house = Find<MapMarkerSafehouse>()!;
        Assert.Equal("1", house.Label);
        _game.Popup<WarningPopup>();
        PopupManager.Instance.CloseAll();

        // Missions keep their distance, and so does the next house.
        Assert.DoesNotContain(_markers.MapMarkers.Values, marker => marker != house && Vector3.Distance(marker.Transform.Position, house.Transform.Position) < 22);
        Choose(Plan);
        LeadTo(house.Transform.Position);
        Assert.True(Popup.WarningInfo.Active && !Popup.BuildButton.Interactable);
        Assert.Equal("Too close to another safehouse", Popup.TextUnableToBuild.Text);
        Popup.OnBack();
        _game.Until(() => !PopupManager.Instance.IsOpen<BuildablePlacementPopup>());
        Assert.Null(Controller.PlacedBuildable);

        var skin = house.Visualization.Transform.Children[0].Owner;
        house.Safehouse.Level = 12;
        _game.Run(1);
        Assert.NotSame(skin, house.Visualization.Transform.Children[0].Owner);
        // In the end nobody is left there, and the next news from the region clears it away.
        house.Safehouse.EvacuationStartedTime -= 30 * TimeSpan.MillisecondsPerDay;
        Assert.True(house.IsInDanger);
        PlaceBait();
        _game.Until(() => Find<MapMarkerSafehouse>() == null);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_bait_lasts_for_its_time()
    {
        PlaceBait();
        _game.Until(() => Find<MapMarkerBait>() is { IsInRange: true });
        var bait = Find<MapMarkerBait>()!;
        Assert.Equal("0/20", bait.Label);
        Assert.False(bait.IsExpired || bait.OutOfTries());
        Assert.True(bait.IsInteractable());
        Assert.Equal(2, Controller.Player.GetItemAmount(Bait));

        // News from its region changes nothing for a sign that shows already.
        bait.Initialize(bait.Bait, bait.RegionId, _markers);
        bait.OnFlarePlacement();
        Assert.Equal("1", bait.Level);

        // Whoever has used up his tries has nothing left to do there.
        _markers.NearbyMarkers.RemoveAll(marker => marker != bait);
        Assert.True(Controller.HasReachableContent());
        Controller.Player.GetBaitInfoById(bait.Bait.Id!, bait.Bait.DifficultyLevel, bait.RegionId, addIfNotFound: true)!.Tries = bait.MissionSubtype!.TierCount;
        Assert.False(Controller.HasReachableContent());

        var old = bait.Bait;
        old.BaitStartedTime -= TimeSpan.MillisecondsPerHour + 1;
        _game.Run(0.1f);
        Assert.False(bait.Visualization.Active || bait.IsInteractable());
        PlaceBait();
        _game.Until(() => Find<MapMarkerBait>() is { } next && next.Bait != old);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_flare_may_stand_beside_a_mission_and_shows_what_friends_will_reach()
    {
        Choose(Flare);
        var mission = _markers.NearbyMarkers.MinBy(marker => marker.DistanceFromPlayer)!;
        LeadTo(mission.Transform.Position);
        Assert.InRange(Vector3.Distance(mission.Transform.Position, Controller.PlacedBuildable!.Transform.Position), 0, 5);
        Assert.True(Popup.BuildButton.Interactable);
        Assert.NotEmpty(Controller.PlacedBuildable.Owner.GetAllBelow<Canvas>());
        Popup.OnBack();
        _game.Until(() => Controller.PlacedBuildable == null);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void What_is_to_be_built_waits_on_the_nearest_free_place()
    {
        var mission = _markers.NearbyMarkers.MinBy(marker => marker.DistanceFromPlayer)!;
        mission.MoveTo(Controller.GetAvatarPosition with { Y = 0 }, mission.GeoPosition);
        Choose(Plan);
        Assert.True(Popup.BuildButton.Interactable);
        Assert.InRange(Vector3.Distance(mission.Transform.Position, Controller.PlacedBuildable!.Transform.Position), 1, Controller.PlacedBuildable.Reach);
        Popup.OnBack();
        _game.Until(() => Controller.PlacedBuildable == null);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Missions_make_room_for_one_another()
    {
        List<MapMarker> missions = [.. _markers.NearbyMarkers.Where(marker => marker.MissionPoint != null).OrderBy(marker => marker.DistanceFromPlayer).TakeLast(2)];
        missions[0].MoveTo(missions[1].Transform.Position + Vector3.UnitX, missions[1].GeoPosition);
        PlaceBait();
        _game.Until(() => Find<MapMarkerBait>() != null);
        Assert.True(Vector3.Distance(missions[0].Transform.Position, missions[1].Transform.Position) >= 22);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Missions_that_come_later_make_room_for_a_house_too_and_it_is_announced_once()
    {
        var announced = 0;
        StoryManager.Instance.GameEventListeners += (e, _) => announced += e == GameEvent.OwnSafehouseInitialized ? 1 : 0;
        var mission = _markers.NearbyMarkers.OfType<MapMissionMarker>().Where(marker => marker.MissionPoint.Dynamic).MinBy(marker => marker.DistanceFromPlayer)!.MissionPoint;
        Assert.True(Controller.BuildBuildable(_markers.CoordinatesToWorldSpace!(mission.Position), Plan, out _));
        _game.Until(() => Find<MapMarkerSafehouse>() != null);

        // Its place offers the next one as soon as the map looks for such news.
        mission.EndTimestamp = 0;
        var clock = new ScriptClock(_game.World.Clock);
        clock.Set(clock.GetUtcNow().AddSeconds(31));
        DeviceClock.Source = clock;
        _game.Until(() => mission.EndTimestamp > 0);
        var next = _markers.MapMarkers[MapMissionMarker.GetMarkerId(mission.Id)];
        Assert.True(Vector3.Distance(next.Transform.Position, Find<MapMarkerSafehouse>()!.Transform.Position) >= 22);
        Assert.Equal(1, announced);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_plan_from_a_chest_waits_for_survivors_and_then_costs_nothing()
    {
        const string Free = "TutorialSafehouseHero";
        var most = Controller.Player.GetTotalRescueeCount(Ged.Instance);
        Give(Plan, 0);
        Give(Free, 1);
        Give("Rescuee", most - 1);
        var page = new BuildableSelectionViewModel(Controller, Controller.Player);
        page.InitBuildables(StoryManager.Instance.PlayerController!, ItemType.Blueprint);
        var row = page.Buildables.Single(row => row.Id == Plan);
        Assert.Equal(("1", true, $"{most - 1}/{most}", false), (row.TokensAvailable, row.Waits, row.Survivors, row.EnoughTokens));
        Assert.All(page.Buildables, other => Assert.Equal(other == row, other.Waits));

        Give("Rescuee", most);
        Assert.Equal(("1", false, "Free", true), (row.TokensAvailable, row.Waits, row.BuildingCost, row.EnoughTokens));
        page.Event("SelectBuildable", row, null);
        _game.Until(() => PopupManager.Instance.IsOpen<BuildablePlacementPopup>());
        _game.Run(1);
        LeadTo(FreeSpot());
        Popup.BuildButton.Clicked.Tell();
        _game.Until(() => Find<MapMarkerSafehouse>() != null);
        Assert.Equal(0, Controller.Player.GetItemAmount(Free));
        Assert.Equal(("0", false, false), (row.TokensAvailable, row.Waits, row.EnoughTokens));
        Assert.Empty(_game.Problems);
    }

    private static void Give(string id, int amount) =>
        Controller.Pipeline.ExecuteCommand(new Gift { Player = new(Controller.Player), Id = id, Amount = amount });

    private void PlaceBait()
    {
        Choose(Bait);
        LeadTo(FreeSpot());
        Popup.BuildButton.Clicked.Tell();
    }

    private void Choose(string itemId)
    {
        Controller.ChooseBuildableForBuilding(Controller.Player.GetItem(itemId)!, null);
        _game.Until(() => PopupManager.Instance.IsOpen<BuildablePlacementPopup>());
        _game.Run(1);
    }

    private void LeadTo(Vector3 place)
    {
        var pixel = _markers.MapCamera.GetCamera().WorldToScreen(place);
        Controller.PlacedBuildable!.UpdateLocation(new Vector2(pixel.X, pixel.Y));
    }

    private Vector3 FreeSpot()
    {
        var middle = Controller.GetAvatarPosition;
        for (var i = 0; i < 200; i++)
        {
            var spot = middle + new Vector3(i % 14 * 10 - 70, 0, i / 14 * 10 - 40);
            if (Vector3.Distance(spot, middle) < 75 && _markers.MapMarkers.Values.All(marker => Vector3.Distance(marker.Transform.Position, spot) > 26))
                return spot;
        }

        throw new InvalidOperationException("There is no room.");
    }

    private T? Find<T>() where T : MapMarker => _markers.MapMarkers.Values.OfType<T>().FirstOrDefault();

    private sealed class Gift : ModelCommand
    {
        public ModelRef<PlayerModel> Player = null!;
        public string Id = "";
        public int Amount;

        public override void Execute(ModelCommandContext context)
        {
            Player.Ref.Inventory.RemoveAll(item => item.Id == Id);
            Player.Ref.Inventory.Add(new ItemModel { Id = Id, Amount = Amount });
        }
    }
}
