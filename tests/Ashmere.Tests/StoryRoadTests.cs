namespace Ashmere.Tests;

using Ashmere.Map;
using Ashmere.Model.Storyline;

/// <summary>How far the story has come.</summary>
public sealed class StoryRoadTests : IDisposable
{
    private readonly GameRun _game = new();

    public StoryRoadTests() => _game.EnterMap(12);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_road_begins_where_the_player_is_and_remembers_what_was_said()
    {
        var session = GameRun.States.GlobalState!;
        var player = session.Player!;
        var lookup = Ged.Instance.StorylineLookup;
        player.StorylineProgress!.MarkMissionAsFinished(lookup, lookup.GetMission(0)!.Uid);
        player.DiminishingReturns = new DiminishingReturnsModel(0);
        var road = new StorylineViewModel(session.Pipeline, player, -1);
        // After each chapter something waits, and after the last one more is to come.
        Assert.Equal(["3-4", "4-5", "5-6", "6-5"], road.Milestones.Index().Where(stone => !stone.Item.IsMission).Select(stone => road.Milestones[stone.Index - 1].ShortTitle));
        Assert.Equal((lookup.MissionCount + lookup.ChapterCount + 1, 1), (road.Milestones.Count, road.Milestones.IndexOf(road.SelectedMilestone)));
        Assert.Equal((0, 0), (road.SelectedMission.IntroMessages.Count, road.SelectedMission.OutroMessages.Count));

        road.Event("OnMilestoneClick", road.Milestones[0], null);
        Assert.Equal((1, 1), (road.SelectedMission.IntroMessages.Count, road.SelectedMission.OutroMessages.Count));
        Assert.NotEmpty(road.SelectedMission.Rewards);
        // To look at a reward isn't to take it.
        Assert.Equal(0, player.DiminishingReturns.LastResetTime);

        // The end of what is written has nothing to tell, but can be chosen.
        road.Event("OnMilestoneClick", road.Milestones[^1], null);
        Assert.Equal((true, road.Milestones[0].ShortTitle), (road.Milestones[^1].IsSelected, road.SelectedMission.ShortTitle));
        // Nor does a reward take the place of a mission.
        road.Event("OnMilestoneClick", road.Milestones[4], null);
        Assert.Equal((false, true), (road.Milestones[4].IsSelected, road.Milestones[^1].IsSelected));
        var last = lookup.GetMission(lookup.MissionCount - 1)!.Uid;
        Assert.Equal("6-5", new StorylineViewModel(session.Pipeline, player, last).SelectedMilestone.ShortTitle);
        Assert.Empty(_game.Problems);
    }

    /// <summary>A card that the chests didn't know yet makes them hold others.</summary>
    [Fact]
    public void What_the_road_promises_stays_true_when_the_player_finds_new_cards()
    {
        var session = GameRun.States.GlobalState!;
        var promised = ReadRewards();
        session.Player!.Inventory.Add(new ItemModel { Id = "HeroVossel", Amount = 1, Level = 1 });
        session.Player.Level++;
        Assert.Equal(promised, ReadRewards());

        List<(Sprite? Icon, string Amount)> ReadRewards() =>
            new StorylineViewModel(session.Pipeline, session.Player!, -1).SelectedMission.Rewards.ConvertAll(reward => (reward.Icon, reward.Amount));
    }

    [Fact]
    public void Each_stone_has_a_lamp_beside_the_road()
    {
        var session = GameRun.States.GlobalState!;
        PopupManager.Instance.Open<StorylinePopup>(popup => popup.Initialize(session.Pipeline, session.Player!));
        var popup = _game.Popup<StorylinePopup>();
        var road = popup.Owner.GetAllBelow<StageView>()[0].Stage.Transform.Children;
        Assert.Equal(popup.MilestoneCount, road.Where(thing => thing.Owner.Name == "Lamp").Select(lamp => lamp.LocalPosition.X).Distinct().Count());
    }

    [Fact]
    public void The_street_follows_fingers_from_edge_to_edge_also_over_its_sheet()
    {
        _game.World.Use<Screen>().Size = new(1920, 1080);
        var session = GameRun.States.GlobalState!;
        PopupManager.Instance.Open<StorylinePopup>(popup => popup.Initialize(session.Pipeline, session.Player!));
        var popup = _game.Popup<StorylinePopup>();
        _game.Run(1);
        var input = _game.World.Use<InputService>();
        // The sky, a house, the ground beside the sheet, and the sheet.
        Assert.All(
            new System.Numerics.Vector2[] { new(100, 1000), new(1500, 600), new(1800, 100), new(960, 100) },
            finger => Assert.Same(popup.MilestoneScrollRect, input.Under(finger)?.GetAbove<ScrollView>()));
        Assert.NotNull(input.Reach(popup.Owner.Find("IconButton")!));
    }

    [Fact]
    public void Of_all_places_where_the_story_goes_on_only_the_nearest_tells_its_way()
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => FindPlaces().Count > 1);
        markers.MapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        var othersSeen = 0;
        for (var heading = 0; heading < 360; heading += 45)
        {
            markers.MapCamera.SetTargetHeading(heading, animate: false);
            _game.Run(0.3f);
            var places = FindPlaces();
            Assert.Equal([places[0]], places.Where(place => place.TellsWay));
            othersSeen += places[0].OnScreen ? 0 : places.Count(place => place.OnScreen);
        }

        Assert.True(othersSeen > 0);

        // Unless he has won a stage at another one, which counts only there.
        var begun = FindPlaces()[1];
        var player = GameRun.States.GlobalState!.Player!;
        player.VisitedMissions[begun.MissionPoint.MissionKey] = new MissionModel
        {
            Type = MissionType.Storyline, Tier = 2, TierCount = 3, ExpireTimeUtcUnixMs = long.MaxValue,
            MissionSubtypeId = begun.MissionPoint.StorylineSubtypeId, StorylineMissionUid = begun.MissionPoint.StorylineMissionUid,
        };
        _game.Until(() => begun.TellsWay);
        Assert.Empty(_game.Problems);

        List<MapMarkerStoryline> FindPlaces() =>
            [.. markers.NearbyMarkers.OfType<MapMarkerStoryline>().Where(place => place.IsInteractable() && !place.IsLocked()).OrderBy(place => place.DistanceFromPlayer)];
    }

    [Fact]
    public void The_words_for_the_next_goal_hide_no_sign()
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => markers.NextOfStory != null);
        markers.MapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        var words = _game.World.Find<StoryNeedle>()!;
        var (rect, canvas) = (words.Owner.Rect(), words.Owner.GetAbove<Canvas>()!);
        var places = new HashSet<float>();
        var read = 0;
        for (var heading = 0; heading < 360; heading += 15)
        {
            markers.MapCamera.SetTargetHeading(heading, animate: false);
            _game.Run(2);
            if (words.Goal.Alpha < 1)
                continue;
            read++;
            places.Add(rect.AnchoredPosition.Y);
            Assert.False(markers.IsSignBetween(ToPixel(rect.Corner), ToPixel(rect.Corner + rect.Size)));
        }

        Assert.True(read > 20 && places.Count > 1, $"{read}, {places.Count}");
        Assert.Empty(_game.Problems);

        System.Numerics.Vector2 ToPixel(System.Numerics.Vector2 corner) => canvas.WorldToScreen(rect.ToWorld(new System.Numerics.Vector3(corner, 0)));
    }

    [Fact]
    public void A_nearer_sign_makes_room_for_that_of_the_story_which_lies_above_it_and_takes_the_tap()
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => markers.NextOfStory != null);
        var story = markers.NextOfStory!;
        _game.GoTo(story);
        var other = markers.NearbyMarkers.OfType<MapMissionMarker>()
            .First(marker => marker.MissionPoint.Type == MissionType.Encounter && marker is not MapMarkerStoryline && marker.IsInteractable());
        other.MoveTo(story.Transform.Position, story.GeoPosition.AddMeters(0, -5));

        markers.MapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        markers.MapCamera.SetTargetHeading(0, animate: false);
        _game.Run(2);
        Assert.Same(story, markers.NextOfStory);
        Assert.True(other.DistanceFromPlayer < story.DistanceFromPlayer);

        var sign = story.HUD!.Owner;
        var finger = story.HUD!.HighlightTarget!.GetViewportPos() * markers.MapCamera.GetCamera().PixelSize;
        Assert.True(story.HUD.IsUnder(finger) && !other.HUD!.IsUnder(finger));

        // While it is still on its way aside.
        other.HUD.Owner.Rect().AnchoredPosition = sign.Rect().AnchoredPosition;
        Assert.True(other.HUD.IsUnder(finger));
        Assert.Same(story, markers.FindMarkerAt(finger));
        Assert.Same(sign, markers.MapHUDRoot.Transform.Children[^1].Owner);

        // What lies over a sign hides it from fingers, too.
        story.HUD.IsCovered = true;
        Assert.Same(other, markers.FindMarkerAt(finger));
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Neither_edges_nor_bar_nor_buttons_cut_off_the_sign_of_the_next_lamp_within_reach_or_not()
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => markers.NextOfStory != null);
        var story = markers.NextOfStory!;
        markers.MapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        foreach (var (width, height, zoom, distance) in ((int, int, float, int)[])[(1920, 1080, 0, 160), (720, 1280, 0.5f, 70), (1920, 1080, 1, 85)])
        {
            _game.World.Use<Screen>().Size = new(width, height);
            _game.World.Use<DesktopPlace>().Place = story.GeoPosition.AddMeters(0, -distance);
            MapCamera.Zoom = zoom;
            _game.Until(() => story.IsNextOfStory && story.IsInRange == distance < 90);
            _game.Run(1);
            var seen = 0;
            for (var heading = 0; heading < 360; heading += 40)
            {
                markers.MapCamera.SetTargetHeading(heading, animate: false);
                _game.Run(0.6f);
                if (markers.Controller.FindSignOfStory() is not { } sign)
                    continue;
                seen++;
                // With the words below it.
                foreach (var corner in (System.Numerics.Vector2[])[new(0, -50), new(sign.Width, -50), new(0, sign.Height), new(sign.Width, sign.Height)])
                {
                    var pixel = story.HUD!.Owner.GetAbove<Canvas>()!.WorldToScreen(sign.ToWorld(new System.Numerics.Vector3(sign.Corner + corner, 0)));
                    Assert.Equal("Touch", _game.World.Use<InputService>().Under(pixel)?.Name);
                }
            }

            Assert.True(seen > 4, $"{seen}");
        }

        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void How_to_walk_is_told_on_the_way_to_a_lamp_and_never_over_its_sign()
    {
        var markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => markers.NextOfStory != null);
        var story = markers.NextOfStory!;
        var hint = _game.World.Find<DesktopHint>()!;
        markers.MapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        MapCamera.Zoom = 0;
        // The lamp lies behind the player, where the hint stands.
        foreach (var distance in (int[])[92, 30])
        {
            _game.World.Use<DesktopPlace>().Place = story.GeoPosition.AddMeters(0, -distance);
            _game.Until(() => story.IsNextOfStory && story.IsInRange == distance < 90);
            var seen = 0;
            for (var heading = 130; heading <= 230; heading += 10)
            {
                markers.MapCamera.SetTargetHeading(heading, animate: false);
                _game.Run(0.5f);
                Assert.Equal((distance < 90 ? 0 : 1, false), (hint.Transform.LocalScale.X, story.HUD!.IsCovered));
                seen += markers.Controller.FindSignOfStory() == null ? 0 : 1;
            }

            Assert.True(seen > 1, $"{seen}");
        }

        // Nor beside a sheet, which hides the arrow.
        _game.World.Use<DesktopPlace>().Place = story.GeoPosition.AddMeters(0, -92);
        _game.Until(() => hint.Transform.LocalScale.X == 1);
        markers.Controller.ActivateMarker(_game.FindMarker(MapMarkerType.Encounter));
        _game.Popup<MapEncounterPopup>();
        _game.Run(0.1f);
        Assert.Equal(0, hint.Transform.LocalScale.X);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_lesson_that_speaks_hides_how_to_walk()
    {
        var hint = _game.World.Find<DesktopHint>()!;
        _game.Until(() => hint.Transform.LocalScale.X == 1);
        TopFeed? feed = null;
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => feed = popup.TopFeed);
        _game.Until(() => feed != null);
        feed!.Prompt("Pinch", "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt);
        _game.Run(1);
        Assert.Equal(0, hint.Transform.LocalScale.X);
        feed.Clear();
        _game.Run(1);
        Assert.Equal(1, hint.Transform.LocalScale.X);
    }

    [Fact]
    public void After_the_last_lamp_nobody_is_sent_to_another()
    {
        var session = GameRun.States.GlobalState!;
        var lookup = Ged.Instance.StorylineLookup;
        for (var i = 0; i < lookup.MissionCount; i++)
            session.Player!.StorylineProgress!.MarkMissionAsFinished(lookup, lookup.GetMission(i)!.Uid);

        // Elsewhere there is none.
        _game.World.Use<DesktopPlace>().Place = new(60, 100);
        _game.Until(() => _game.World.Find<MapMarkerManager>()!.FindNextOfStory() == null);
        GameRun.States.CurrentState!.GetParent<MapState>().Controller!.ShowStory();
        for (var i = 0; i < 60; i++)
        {
            _game.Run(0.1f);
            Assert.DoesNotContain(_game.World.Survivors.Roots.SelectMany(root => root.GetAllBelow<UiText>()), text => text.Text.Contains("No white sign"));
        }
    }
}
