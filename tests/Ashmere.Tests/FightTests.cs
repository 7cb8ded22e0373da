namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Audio;
using Ashmere.Combat;
using Ashmere.Content;
using Ashmere.Map;
using Ashmere.Model.Combat;
using Ashmere.StoryEngine;
using Ashmere.Test.Combat;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Math;

/// <summary>Whole fights from the map and back to it.</summary>
public sealed class FightTests : IDisposable
{
    private readonly GameRun _game = new();

    public FightTests()
    {
        // Rotlings and the rules that they follow must live at the same pace.
        DeviceClock.Source = new ScriptClock(_game.World.Clock);
        _game.EnterMap(8);
    }

    private static PlayerModel Player => GameRun.States.GlobalState!.Player!;

    /// <summary>The one piece that plays.</summary>
    private static AudioEvent Music =>
        Assert.Single(AudioEventManager.Instance.PlayingEvents, playing => !playing.Stopping && playing.DefinitionID.StartsWith("Music/", StringComparison.Ordinal));

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Encounter", "Pistol")]
    [InlineData("Encounter", "Shotgun", "Ottilie")]
    [InlineData("InfestedSite", "Assault")]
    [InlineData("Encounter", "Bow")]
    [InlineData("Bait", "Rifle")]
    [InlineData("HumanRaiders", "SMG", "Ottilie", "28")]
    public void A_fight_can_be_won_with_a_steady_hand(params string[] wishes)
    {
        Play(ScriptFight.Open(wishes));
        Assert.StartsWith($"Music/{Ged.Instance.Get<MissionSubtype>(Player.Mission!.Ref.MissionSubtypeId!).MusicType}", Music.DefinitionID);
        Play(ScriptFight.Win(_game.World), seconds: 240);
        Assert.True(_game.Popup<MissionEndPopup>().IsVictory);
        Assert.Null(Player.Combat);
        Assert.True(Player.AwardedRewards.Count > 0 || Player.UnclaimedInfestedSite != null);
        var quiet = Music;
        Assert.StartsWith("Music/Map", quiet.DefinitionID);
        Collect();
        Assert.Empty(Player.AwardedRewards);
        Assert.Equal(quiet, Music);
    }

    [Fact]
    public void A_nest_whose_chest_is_missing_can_be_left()
    {
        Play(ScriptFight.Open(["InfestedSite", "Assault"]));
        Ged.Instance.Get<MissionSubtype>(Player.Mission!.Ref.MissionSubtypeId!).CompletionGacha = "None";
        Play(ScriptFight.Win(_game.World), seconds: 240);
        Assert.NotNull(Player.UnclaimedInfestedSite);
        GoOn();
        Return();
    }

    [Fact]
    public void Whoever_roams_spares_the_battery_after_a_fight_too_if_designers_say_so()
    {
        Ged.Instance.Get<Configuration>("FreeRoam.Map.DisableFPSThrottling").BoolValue = false;
        IdleFramerateThrottle.Disabled = false;
        Player.IsFreeRoaming = true;
        (Player.FreeRoamLastLatitude, Player.FreeRoamLastLongitude) = (48.2, 11.5);
        Player.FreeRoamEndedTimestamp = Player.FreeRoamExtendedTimeEndTimestamp = GameRun.States.GlobalState!.Pipeline.Time + 3_600_000;
        Play(ScriptFight.Open(["Encounter"]));
        Play(ScriptFight.Lose(_game.World), seconds: 240);
        GoOn();
        Return();
        Assert.Equal((true, false), (Player.IsFreeRoaming, IdleFramerateThrottle.Disabled));
    }

    [Fact]
    public void Whoever_fights_at_once_after_a_chest_leaves_its_dust_behind()
    {
        var chest = (MapMissionMarker)_game.FindMarker(MapMarkerType.Stash);
        _game.GoTo(chest);
        var map = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        _game.Until(() => map.MapInteractive);
        map.LookAtMapMarker(chest, animate: false);
        _game.Run(0.5f);
        map.SelectMarker(chest);
        var stash = _game.Popup<StashPopup>();
        _game.Until(() =>
        {
            stash.OnBackgroundClick();
            return stash.State == PopupBase.PopupState.Closed;
        });
        _game.Until(() => chest.IsInCooldown);
        _game.Run(0.1f);
        Play(ScriptFight.Open(["Encounter"]));
        _game.Run(3);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_companion_whose_card_support_takes_away_fights_on()
    {
        Play(ScriptFight.Open(["Encounter", "Shotgun", "Ottilie"]));
        Player.RemoveItem(Ged.Instance, Player.CurrentCompanionId!);
        var companion = Player.Combat!.AliveCompanions[0];
        _game.World.Routines.Start(null, ScriptFight.Lose(_game.World));
        _game.Until(() => companion.Health < companion.MaxHealth || _game.Problems.Count > 0, 120);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_lamp_that_the_story_lit_burns_on_whether_the_next_mission_waits_there_or_none()
    {
        var marker = _game.FindMarker(MapMarkerType.Storyline);
        _game.GoTo(marker);
        Assert.Equal("Lamp", marker.Visualization.Transform.Children[0].Owner.Name);
        (var id, var point) = (marker.MarkerId, marker.MissionPoint!);
        var uid = point.StorylineMissionUid;
        var markers = _game.World.Find<MapMarkerManager>()!;
        var quiet = markers.GetRegionAt(point.Position)!.Region.DynamicMissionPoints.First(place => !markers.TryGetMarker(MapMissionMarker.GetMarkerId(place.Id), out _));
        MapMarkerStoryline.KeepLit(quiet.Id);
        Assert.Empty(markers.LitLamps);
        Play(ScriptFight.Open(["Encounter"]));
        var mission = Player.Mission!.Ref;
        (mission.Id, mission.Type, mission.StorylineMissionUid) = (point.Id, MissionType.Storyline, uid);
        Play(ScriptFight.Win(_game.World), seconds: 240);
        _game.Popup<MissionEndPopup>();
        GameRun.States.ApplyStateTransition("map");
        Return();

        markers = _game.World.Find<MapMarkerManager>()!;
        _game.Until(() => markers.TryGetMarker(id, out marker!) && marker.Visualization.Active);
        Assert.NotEqual(uid, marker.MissionPoint!.StorylineMissionUid);
        Assert.DoesNotContain(marker.Visualization.Transform.Children, part => part.Owner.Name == "Lamp");
        foreach (var place in new[] { point, quiet })
            Assert.Single(markers.LitLamps, lamp => markers.WorldSpaceToCoordinates!(lamp.Transform.Position).DistanceTo(place.Position) < 1);
    }

    [Fact]
    public void A_new_lamp_catches_fire_before_the_players_eyes_and_the_way_to_the_next_one_closes_no_sheet_that_he_has_opened_meanwhile()
    {
        var lamp = _game.FindMarker(MapMarkerType.Storyline);
        var marker = _game.World.Find<MapMarkerManager>()!.NearbyMarkers.Where(one => one.MarkerType == MapMarkerType.Encounter && one.IsInteractable() && !one.IsLocked())
            .MaxBy(one => one.GeoPosition.DistanceTo(lamp.GeoPosition))!;
        _game.GoTo(marker);
        Assert.False(lamp.IsInRange);
        var map = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        var region = _game.World.Find<MapMarkerManager>()!.GetRegionAt(marker.GeoPosition)!;
        var lit = _game.World.Copy(MapAssetHolder.Instance.LitLamp, region.Transform).Get<LitLamp>()!;
        lit.Init("Lit", isDark: true);
        region.LitLamps.Add(lit.Owner);
        (map.SessionState.ShowStoryOnMapEntry, map.SessionState.NewlyLitLamp) = (true, lit.PlaceId);
        map.ShowStory();
        _game.Run(0.5f);
        Assert.False(lit.Burning.Active);

        map.SelectMarker(marker);
        _game.Popup<MapEncounterPopup>();
        _game.Run(5);
        Assert.True(lit.Burning.Active);

        Assert.True(PopupManager.Instance.IsOpen<MapEncounterPopup>());
        Assert.Equal(marker.MarkerId, map.SessionState.MapSelection.GetTargetId());
    }

    [Fact]
    public void Who_lowers_his_weapon_loses_to_raiders()
    {
        Play(ScriptFight.Open(["Raiders", "8"]));
        Assert.False(TestCombatControls.IsCombatEndState);
        Play(ScriptFight.Lose(_game.World), seconds: 240);
        Assert.False(_game.Popup<MissionEndPopup>().IsVictory);
        Assert.True(TestCombatControls.IsCombatEndState);
        // The result has the player's ears.
        var shots = 0;
        foreach (var raider in _game.World.Find<CombatController>()!.HumanEnemies)
            raider.HeroAttack += (_, _) => shots++;
        _game.Run(5);
        Assert.Equal(0, shots);
        _game.Tap("Go on");
        Return();
        Assert.False(TestCombatControls.IsCombatEndState);
    }

    [Fact]
    public void A_hit_stops_a_raider_who_raises_his_gun()
    {
        Play(ScriptFight.Open(["HumanRaiders", "8", "Ottilie"]));
        var (fight, combat) = (_game.World.Find<CombatController>()!, Player.Combat!);
        foreach (var fighter in combat.HumanEnemies.Concat(combat.AliveCompanions))
            fighter.Health = fighter.MaxHealth = 100000;
        combat.RegisterFirstShot(fight.GetTime(), Player.TalentEvents);
        var raider = fight.HumanEnemies.First(enemy => !enemy.IsMelee());
        var motion = raider.Owner.GetBelow<Animator>()!;
        int hits = 0, shots = 0;
        raider.HeroAttack += (_, _) => shots++;
        var until = _game.World.Clock.Time + 20;

        _game.Until(() =>
        {
            if (motion.Current(1).IsName("TakeAim") && !motion.InTransition(1))
            {
                hits++;
                raider.Hurt(1, CombatController.DamageAmountType.Normal, playerShot: true);
            }

            return _game.World.Clock.Time > until;
        }, 30);

        Assert.InRange(hits, 3, 60);
        Assert.Equal(0, shots);
        _game.Until(() => shots > 2, 20);
    }

    [Fact]
    public void A_companion_gets_one_soup_also_from_two_taps_in_one_frame()
    {
        Play(ScriptFight.Open(["HumanRaiders", "8", "Ottilie"]));
        var soup = Player.GetItem(CombatHeroHUDViewModel.HealItem)!;
        var companion = Player.Combat!.AliveCompanions[0];
        (soup.Amount, companion.MaxHealth, companion.Health) = (5, 100000, 40000);
        var button = _game.World.Find<CombatController>()!.CompanionHUDs.Find(card => card.SpawnId == companion.SpawnId)!.Owner.Find("HealButton")!;
        var input = _game.World.Use<InputService>();
        _game.Until(() => input.Reach(button) != null);
        var place = input.Reach(button)!.Value;
        for (var i = 0; i < 2; i++)
        {
            input.Press(0, place);
            input.Release(0, place);
        }

        _game.Until(() => soup.Amount < 5, 1);
        Assert.Equal(4, soup.Amount);
    }

    [Fact]
    public void Covers_break_stage_by_stage()
    {
        Assert.All(CombatAssetHolder.Instance.CoverVisuals, visual => Assert.Equal(
            3, visual.DestructionFX.Count(stage => stage.Template.GetAllBelow<Body>(includeInactive: true).Count > 0)));
        Play(ScriptFight.Open(["HumanRaiders", "28", "Ottilie"]));
        var cover = _game.World.Find<CoverView>()!;

        Assert.Equal([0, 1, 1, 3], new[] { 0.8f, 0.6f, 0.6f, 0.1f }.Select(Hit));
        Assert.All(cover.Owner.Find("CoverBody")!.Transform.Children, part => Assert.Equal(Vector3.Zero, part.LocalScale));

        int Hit(float healthLeft)
        {
            cover.Model!.Health = cover.Model.MaxHealth * (FixedPoint)healthLeft;
            cover.OnHit(playerShot: true);
            _game.Run(0.1f);
            return _game.World.Scenes.SelectMany(scene => scene.Roots).Count(thing => thing.Name == "CoverPieces");
        }
    }

    [Fact]
    public void Encounters_go_elsewhere_than_the_last_fight_and_baits_stay()
    {
        Assert.Equal(["Yard", "Street", "Yard", "Yard", "Street"], new[] { "Encounter", "Encounter", "Bait", "Bait", "Encounter" }.Select(Fight));

        string Fight(string mission)
        {
            Play(ScriptFight.Open(mission == "Bait" ? [mission] : [mission, "Yard.1"]));
            var place = _game.World.Find<CombatEnvironment>()!.Owner.Name;
            _game.World.Find<CombatController>()!.OnFleeClicked();
            if (mission == "Bait")
            {
                Collect();
                return place;
            }

            _game.Popup<MissionEndPopup>();
            _game.Tap("Go on");
            Return();
            return place;
        }
    }

    [Fact]
    public void Whoever_has_beaten_the_companion_comes_for_the_player()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Bait", "Ottilie", "8"]));
        var combat = Player.Combat!;
        combat.RegisterFirstShot(1, Player.TalentEvents);
        combat.AliveCompanions[0].Health = 1;
        (combat.Rotlings[0].AggroLevel, combat.Rotlings[0].Health) = (AggroLevel.Attack, 100000);
        _game.Until(() => combat.AliveCompanions.Count == 0, 60);
        _game.Until(() => combat.PlayerActor.Health < combat.PlayerActor.MaxHealth, 30);
    }

    [Fact]
    public void Whoever_fights_beside_the_player_tells_how_it_stands()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "Ottilie", "9"]));
        var combat = Player.Combat!;
        combat.AliveCompanions[0].MaxHealth = combat.AliveCompanions[0].Health = combat.PlayerActor.MaxHealth = combat.PlayerActor.Health = 9000;
        // Until the end nobody falls, so that the last ones are still to come.
        combat.Rotlings.ForEach(rotling => rotling.Health = 100000);
        var feed = _game.Popup<CombatHUD>().CombatFeed;
        var shooting = Shoot();
        UntilHeard("The ones at the very back");
        combat.PlayerActor.Health = 6000;
        UntilHeard("They got you");
        combat.PlayerActor.Health = 3000;
        UntilHeard("You can't take much more");
        shooting.Stop();
        TestCombatControls.Instance.Release();
        var lessons = _game.Popup<MessageFeedPopup>().TopFeed;
        lessons.PromptWithArrow("Several less.", 0.5f, "", useProceedArrow: false, disableDimmer: true, MessageType.Prompt);
        _game.Until(() => feed.AllMessages.Count == 0, 1);
        lessons.Clear();
        UntilHeard("You can't take much more");
        // Nobody calls for help whom nobody has reached.
        combat.AliveCompanions[0].Health = 4000;
        combat.PlayerActor.Health = 9000;
        var fight = _game.World.Find<CombatController>()!;
        // From there it sees the companion first.
        fight.Rotlings[^1].Model!.AggroLevel = AggroLevel.Attack;
        fight.Rotlings[^1].NavigationModel!.Position = fight.CompanionView!.NavigationModel!.Position + new FixedVec2(0, 3);
        UntilHeard("I'm hurt!");
        combat.Rotlings.ForEach(rotling => rotling.Health = rotling.MaxHealth);
        shooting = Shoot();
        // More have come in the meantime.
        combat.AliveCompanions[0].MaxHealth = combat.AliveCompanions[0].Health = combat.PlayerActor.MaxHealth = combat.PlayerActor.Health = 90000;
        _game.Until(() => fight.RotlingsToCome == 0, 120);
        shooting.Stop();
        TestCombatControls.Instance.Release();
        combat.Rotlings.ForEach(rotling => rotling.Health = 100000);
        UntilHeard("These are the last");
        _game.World.Find<CombatController>()!.EndCombat(3);
        _game.Until(() => feed.AllMessages.Count == 0, 1);

        // Whoever is quicker has nobody but stragglers left in the end.
        FrameRoutine Shoot() => _game.World.Routines.Start(null, new FightBot(_game.World.Find<CombatController>()!, secondsBetweenShots: 0.9f).Play());

        void UntilHeard(string words) => _game.Until(() => feed.ShownMessages.Any(message => message is TalkingHeadMessage call && call.BodyText.Text.Contains(words)), 120);
    }

    [Fact]
    public void Nobody_talks_over_the_sign_of_a_pause()
    {
        Play(ScriptFight.Open(["Encounter", "Ottilie", "4"]));
        var (hud, guide) = (_game.Popup<CombatHUD>(), StoryManager.Instance.Guide);
        guide.Say(feed => feed.PromptWithArrow("Shoot!", 0.5f, "", useProceedArrow: false, disableDimmer: true, MessageType.Prompt), isOverWhenRead: false);
        var lessons = _game.Popup<MessageFeedPopup>().TopFeed;
        _game.Until(() => IsHeard(lessons), 5);
        Assert.Contains(AudioEventManager.Instance.PlayingEvents, playing => playing.DefinitionID.StartsWith("Talk/Voice", StringComparison.Ordinal));
        hud.CombatFeed.PostNote("Behind you!", MessageType.Default);
        _game.Until(() => IsHeard(hud.CombatFeed), 5);

        hud.OnPauseClicked();
        _game.Until(() => lessons.AllMessages.Count == 0, 1);
        Assert.False(lessons.Owner.ActiveInHierarchy || hud.CombatFeed.Owner.ActiveInHierarchy);
        hud.OnPauseClicked();
        _game.Until(() => IsHeard(lessons) && IsHeard(hud.CombatFeed), 2);

        static bool IsHeard(MessageFeed feed) => feed.Owner.ActiveInHierarchy && feed.ShownMessages.Exists(message => message.ShouldBeDisplayed);
    }

    [Fact]
    public void What_a_lesson_gives_while_the_player_pauses_can_be_taken()
    {
        Play(ScriptFight.Open(["Encounter"]));
        var fight = _game.World.Find<CombatController>()!;
        fight.OnPauseClicked();
        fight.Pause(true, ignoreTimeScaleChange: true, showPopupWhenPaused: false);
        Assert.Equal(1, _game.World.Clock.Scale);
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1920, 1080)]
    public void Words_point_at_the_head_of_whoever_speaks(int width, int height)
    {
        _game.World.Use<Screen>().Size = new(width, height);
        Play(ScriptFight.Open(["Encounter", "Ottilie", "4"]));
        // Before anybody stands there nobody knows where.
        StoryManager.Instance.Guide.Say(feed => feed.PromptWithArrow("Shoot!", 0, "", useProceedArrow: false, disableDimmer: true, MessageType.Prompt), isOverWhenRead: false);
        var feed = _game.Popup<MessageFeedPopup>().TopFeed;
        _game.Until(() => feed.ShownMessages is [{ ShouldBeDisplayed: true }], 5);
        _game.Run(0.1f);
        var fight = _game.World.Find<CombatController>()!;
        var pointer = feed.Owner.GetAbove<Canvas>()!.WorldToScreen(((HeroOnSceneMessage)feed.ShownMessages[0]).PointingArrow.Transform.Position);
        Assert.InRange(pointer.X / width - fight.CombatCamera.WorldToViewport(fight.CompanionView!.Head!.Transform.Position).X, -0.01f, 0.01f);
    }

    [Fact]
    public void Whoever_hurts_a_survivor_is_told_of_and_a_bar_shows_how_much_is_left()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Rescue", "Ottilie", "8", "Rescue.1"]));
        var (combat, hud) = (Player.Combat!, _game.Popup<CombatHUD>());
        var fight = _game.World.Find<CombatController>()!;
        var shooting = _game.World.Routines.Start(null, new FightBot(fight).Play());
        _game.Until(() => fight.IsFirstShotFired, 30);
        shooting.Stop();
        Assert.Equal(1, Assert.Single(FriendBars()).ProgressBar.Value);
        var survivor = combat.Rescuees![0];
        // Nobody speaks of the player's wounds first, and the fight lasts.
        combat.PlayerActor.Health = survivor.Health = 100000;
        survivor.MaxHealth = 2 * survivor.Health;
        _game.Until(() => hud.CombatFeed.ShownMessages.Any(message => message is TalkingHeadMessage call && call.BodyText.Text.Contains("help the survivor")), 30);
        Assert.Contains(FriendBars(), bar => bar.ProgressBar.Value <= 0.5f);

        IEnumerable<CombatHealthBar> FriendBars() => fight.CombatCamera.Owner.GetAllBelow<CombatHealthBar>().Where(bar => bar.Owner.Name == "FriendHealthBar");
    }

    [Fact]
    public void A_survivor_who_was_pushed_away_steps_back_with_his_eyes_on_the_danger()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Rescue", "8", "Rescue.1"]));
        var survivor = _game.World.Find<CombatController>()!.Rescuees[0];
        var place = survivor.SpawnNodePosition;
        _game.Until(() => Faces(survivor.Target!), 10);
        var crowd = survivor.NavigationModel!;
        // Whoever stops leaves the crowd, and comes back to it where he stands then.
        crowd.IsFullStop = true;
        crowd.Position += Ground(0.8f * survivor.Transform.Forward);
        crowd.IsFullStop = false;
        _game.Until(() => Away() > 0.4f, 5);

        _game.Until(() => Away() < 0.21f, 5);
        Assert.True(Faces(survivor.Target!));

        static FixedVec2 Ground(Vector3 place) => new(place.X, place.Z);
        float Away() => (float)FixedVec2.Distance(place, Ground(survivor.Transform.Position));
        bool Faces(CombatActorView danger) => Vector3.Dot(survivor.Transform.Forward, Vector3.Normalize(danger.Transform.Position - survivor.Transform.Position)) > 0.9f;
    }

    [Fact]
    public void No_bar_of_a_rotling_lies_on_a_friends_face()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Rescue", "8", "Rescue.1"]));
        var (fight, camera) = (_game.World.Find<CombatController>()!, _game.World.Find<CombatCamera>()!);
        var (eye, friend) = (camera.Transform.Position, fight.Rescuees[0].Head!.Transform);
        var head = _game.World.ActiveScene.Add("Head");
        var bar = camera.AddHealthBar()!;
        bar.Init(head, 100, 100, hero: null, hideAtStart: true, permanent: false, fadeWhenInCover: false);

        Assert.Equal((0, 1, 1), (Shown(farther: 1.5f), Shown(farther: 0.5f), Shown(farther: 1.5f, aside: 3)));

        float Shown(float farther, float aside = 0)
        {
            bar.Reduce(1, CombatController.DamageAmountType.Normal);
            var until = _game.World.Clock.Time + 1;
            _game.Until(() =>
            {
                head.Transform.Position = eye + (friend.Position - eye) * farther + new Vector3(aside, 0, 0);
                return _game.World.Clock.Time > until;
            });
            return MathF.Round(bar.Look.Alpha, 2);
        }
    }

    [Fact]
    public void A_companion_with_an_axe_can_be_held_as_well()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "Calder", "10"]));
        var combat = Player.Combat!;
        var shooting = _game.World.Routines.Start(null, new FightBot(_game.World.Find<CombatController>()!).Play());
        _game.Until(() => combat.ShotsFiredCounts > 0);
        shooting.Stop();
        TestCombatControls.Instance.Release();
        // Whomever they go for first.
        combat.PlayerActor.Health = 100000;
        _game.Until(() => combat.AliveCompanions.Count == 0, 90);
    }

    [Fact]
    public void A_build_that_looks_for_desyncs_sends_each_state_of_a_new_fight()
    {
        BuildConfiguration.Active.ModelDesyncChecking = true;
        List<CheckDesyncCommand> checks = [];
        GameRun.States.GlobalState!.Pipeline.OnCommandExecuted += command =>
        {
            if (command is CheckDesyncCommand check)
                checks.Add(check);
        };
        Play(ScriptFight.Open(["Encounter"]));
        Assert.Equal(
            [typeof(InitCombatCommand), typeof(CreateCombatWeaponsCommand), typeof(CreateCombatActorsCommand)],
            checks.ConvertAll(check => typeof(PlayerModel).Assembly.GetType(check.Name)));
        Assert.All(checks, check => Assert.Same(Player.Combat, check.Model.Ref));
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Nothing_but_the_fight_is_heard_while_a_hushling_comes()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter"]));
        var hushling = _game.World.Find<CombatController>()!.Rotlings[0].Model!;
        (hushling.RotlingType, hushling.AggroLevel) = (RotlingType.Hushling, AggroLevel.Attack);
        for (var i = 0; i < 2; i++)
        {
            _game.Run(0.6f);
            Assert.All(AudioConfigurationData.Instance!.AudioMixer!.FindSnapshot("Hush")!.Volumes.Keys, group => Assert.Equal(SoundGroup.Silence, group.Volume));
            MusicHelpers.Hush(false); // as at the end of an introduction
        }
    }

    [Fact]
    public void A_click_shorter_than_a_frame_shoots_and_R_reloads()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "Pistol"]));
        _game.Run(2);
        var input = _game.World.Use<InputService>();
        var middle = _game.World.Use<Screen>().Size / 2;
        input.Press(0, middle);
        input.Release(0, middle);
        _game.Run(0.2f);
        var weapon = Player.Combat!.Weapon;
        Assert.Equal(weapon.ClipSize - 1, weapon.ClipAmmo);

        input.KeyDown(Key.R);
        input.KeyUp(Key.R);
        _game.Until(() => weapon.ClipAmmo == weapon.ClipSize, 5);
    }

    [Fact]
    public void Who_runs_gets_nothing_and_can_try_again()
    {
        for (var i = 0; i < 2; i++)
        {
            Play(ScriptFight.Open(["Encounter"]));
            _game.World.Use<InputService>().KeyDown(Key.Escape);
            _game.Run(0.1f);
            _game.World.Use<InputService>().KeyUp(Key.Escape);
            _game.Run(1);
            Assert.True(Player.Combat!.Paused);
            _game.Tap("Run for it");
            Assert.False(_game.Popup<MissionEndPopup>().IsVictory);
            _game.Tap("Go on");
            Return();
        }
    }

    [Fact]
    public void Who_ran_and_looks_elsewhere_finds_the_clock_running()
    {
        Play(ScriptFight.Open(["Bait"]));
        Assert.Equal("You keep your points", ((CombatHUDViewModel)_game.Popup<CombatHUD>().Controller.ViewModel!).FleeCost);
        _game.World.Find<CombatController>()!.OnFleeClicked();
        _game.Popup<MissionEndPopup>();
        _game.World.SetFocused(false);
        _game.World.SetFocused(true);
        Assert.Equal(1, _game.World.Clock.Scale);
        Collect();
    }

    [Fact]
    public void Who_has_nothing_to_throw_can_buy_some_once_before_the_first_shot()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "Empty"]));
        var hud = _game.Popup<CombatHUD>();
        var fight = (CombatHUDViewModel)hud.Controller.ViewModel!;
        var product = Ged.Instance.ShopProduct!.Find(row => row.Id == "BogApples")!;
        var money = Player.GetItemAmount(product.PriceCurrency);
        Assert.True(fight.ShowBuyGrenadesButton);

        // Who taps twice hasn't read the price.
        _game.Click(hud.Owner.Find("Offer")!, times: 2);
        Assert.True(fight.ShowGrenadePurchaseTooltip);
        Assert.Equal(money, Player.GetItemAmount(product.PriceCurrency));
        fight.Event("BuyGrenades", null, null);
        fight.Event("BuyGrenades", null, null);
        _game.Until(() => Player.AwardedRewards.Count == 0);

        Assert.False(fight.ShowBuyGrenadesButton);
        Assert.Equal(money - product.PriceAmount, Player.GetItemAmount(product.PriceCurrency));
        Assert.Equal("5", fight.ThrowableCount);
        // The empty jar was another one, but what he has bought he can throw.
        Assert.Equal("BogApple", Player.Combat!.Throwable.Id);
        Assert.True(hud.ThrowArea.AtWork);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_counter_follows_a_weapon_that_a_lesson_hands_out_anew()
    {
        Play(ScriptFight.Open(["Encounter", "SMG"]));
        var fight = (CombatHUDViewModel)_game.Popup<CombatHUD>().Controller.ViewModel!;
        StoryManager.Instance.Pipeline!.ExecuteCommand(new CreateCombatWeaponsCommand(Player));
        Player.Combat!.Weapon.ClipAmmo = 3;
        fight.UpdateWeaponStatus(false);
        Assert.Equal(3, fight.ClipAmmo);
    }

    [Fact]
    public void A_frame_without_a_command_allocates_next_to_nothing()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "8"]));
        _game.Run(3);
        // Unoptimised builds make a small object for each constant list that is read: about 1,100 bytes.
        Assert.InRange(_game.BytesOfUsualFrame(), 0, 1500);
    }

    [Fact]
    public void A_developer_can_read_a_fight()
    {
        _game.World.Use<Preferences>().Set("CombatInfoDump", 1);
        Play(ScriptFight.Open(["Encounter", "Pistol", "Ottilie", "8"]));
        Play(ScriptFight.Win(_game.World), seconds: 240);
        Collect();

        var told = File.ReadAllText(Path.Combine(_game.World.Use<Folders>().Persistent, CombatController.InfoFile));
        Assert.Contains("*Hero:* HeroOttilie - Level: 8", told);
        Assert.Matches(@"\*Player hit:\* Rotling: \d+ \(Regular\), Damage: \(Headshot\) [\d.]+, Health: ", told);
        Assert.Matches(@"\*Hero \(HeroOttilie\) hit:\* Rotling: ", told);
    }

    [Theory]
    [InlineData("Street.1")]
    [InlineData("Yard.1")]
    [InlineData("Quay.1")]
    public void Whoever_aims_at_him_who_hangs_there_has_him_though_all_pellets_fly_by(string layout)
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", layout, "Shotgun"]));
        _game.Run(1);
        var hanging = _game.World.Find<CombatHangingRotlingView>()!;
        var fight = _game.World.Find<CombatController>()!;
        var at = fight.CombatCamera.WorldToScreen(hanging.Owner.Find("Chest")!.Transform.Position);

        Shoot(new(at.X / 2, at.Y));
        Assert.False(hanging.IsDead);
        _game.Run(2);
        at = fight.CombatCamera.WorldToScreen(hanging.Owner.Find("Chest")!.Transform.Position);
        Shoot(new(at.X, at.Y));
        Assert.True(hanging.IsDead);

        void Shoot(Vector2 pointer)
        {
            var shot = new CombatPlayerShot(1);
            shot.PrepareForHits(pointer);
            shot.AddHit(new Ray(Vector3.UnitY, Vector3.UnitY), default);
            fight.OnShotFired(shot);
        }
    }

    [Fact]
    public void Who_hangs_in_the_scenery_comes_down_with_the_first_shot()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "Street.1", "Pistol"]));
        _game.Run(1);
        var hanging = _game.World.Find<CombatHangingRotlingView>()!.Owner;
        var head = hanging.Find("Bind_Head")!.Transform;
        Assert.InRange(head.Position.Y, 1.8f, 3);

        var shot = new CombatPlayerShot(1);
        // From close by: rotlings stand before the player.
        var ray = new Ray(hanging.Find("Chest")!.Transform.Position - Vector3.UnitZ, Vector3.UnitZ);
        Assert.True(_game.World.Use<PhysicsService>().RayCast(ray, 100, out var hit, CombatAssetHolder.Instance.ShootMask));
        shot.PrepareForHits(default);
        shot.AddHit(ray, hit);
        _game.World.Find<CombatController>()!.OnShotFired(shot);
        _game.Run(2.5f);

        Assert.InRange(head.Position.Y, -0.1f, 0.8f);
        Assert.Equal(CombatEntityType.Scene, shot.Hits[0].Details.EntityType);

        // The next fight may need what he leaves.
        hanging.Get<CombatHangingRotlingView>()!.DetachBodyPart(head, isHeadShot: true, head);
        Play(ScriptFight.Win(_game.World), seconds: 240);
        Collect();
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void The_last_tap_before_a_fight_throws_nothing()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "Pistol"]));
        var input = _game.World.Use<InputService>();
        var apples = Player.GetCurrentThrowableItem()!;
        var had = apples.Amount;
        var place = _game.World.Find<CombatController>()!.CombatCamera.PixelSize * new Vector2(0.87f, 0.07f);
        Tap();
        Assert.Equal(had, apples.Amount);
        _game.Run(2);
        Tap();
        Assert.Equal(had - 1, apples.Amount);

        void Tap()
        {
            input.Press(0, place);
            _game.Run(0.1f);
            input.Release(0, place);
            _game.Run(0.1f);
        }
    }

    [Theory]
    [InlineData("Encounter")]
    [InlineData("Story.Passengers")]
    public void An_apple_goes_off_at_the_feet_of_whom_the_finger_is_on(string mission)
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open([mission, "Pistol"]));
        var fight = _game.World.Find<CombatController>()!;
        var camera = fight.CombatCamera;
        var eye = camera.Transform.Position;
        foreach (var distance in (float[])[14, 9, 5])
        {
            CombatRotlingView? rotling = null;
            _game.Until(() => (rotling = fight.Rotlings.FirstOrDefault(view => Away(view.Transform.Position) < distance)) != null, 60);
            for (var i = 0; i <= 24; i++)
            {
                var body = camera.WorldToScreen(rotling!.Transform.Position + Vector3.UnitY);
                fight.OnThrowableAim(Vector2.Lerp(camera.PixelSize * new Vector2(0.87f, 0.07f), new(body.X, body.Y), i / 24f));
                _game.Run(1 / 60f);
            }

            var apple = _game.World.Find<ThrowableController>()!;
            var feet = rotling!.Transform.Position;
            Vector3? blast = null;
            apple.Explosion += thrown => blast = thrown.Transform.Position;
            fight.OnThrowableThrow(default);
            _game.Until(() => blast != null, 5);
            var missed = (blast!.Value - feet) with { Y = 0 };
            Assert.True(missed.Length() < 1, $"{Away(feet)} m away: {missed} off");
        }

        float Away(Vector3 place) => ((place - eye) with { Y = 0 }).Length();
    }

    [Fact]
    public void Each_cup_has_its_own_town_at_the_players_hour_and_a_misspelt_one_is_told()
    {
        List<string> warnings = [], seen = [];
        _game.World.Log.Written += (text, _, kind) =>
        {
            if (kind == LogKind.Warning && text.Contains("skyline"))
                warnings.Add(text);
        };
        _game.World.Use<Preferences>().Set("CombatTimeOfDay", "Night");
        var cup = _game.World.Copy(CombatAssetHolder.Instance.TournamentEnvironments[0].Object3D!).Get<TournamentCombatEnvironment>()!;
        foreach (var tournament in (int[])[0, 1, 2])
        {
            cup.SetTournamentTheme($"{tournament}_0_0_0");
            seen.AddRange(Seen());
        }

        Assert.Equal(["Harbour Night", "Island Night", "Canal Night"], seen);
        Assert.Empty(warnings);
        cup.SetBackground("Habrour");
        Assert.Equal(["Harbour Night"], Seen());
        Assert.Single(warnings);

        IEnumerable<string> Seen() =>
            cup.Backgrounds.Transform.Children.SelectMany(town => town.Children.Where(hour => hour.Owner.ActiveInHierarchy).Select(hour => $"{town.Owner.Name} {hour.Owner.Name}"));
    }

    [Fact]
    public void A_place_keeps_the_light_that_designers_came_to_like()
    {
        var light = _game.World.Use<WorldLight>();
        var place = _game.World.ActiveScene.Add("Place").Add(new CombatEnvironment
        {
            DaySettings = New(), DuskOrDawnSettings = New(), NightSettings = New(), DialogueDaySettings = New(), DialogueDuskOrDawnSettings = New(), DialogueNightSettings = New(),
        });
        (light.FogEnd, light.DiscPlace) = (123, new(5, 6));
        place.UpdateSettingsFromScene(CombatEnvironment.DayString, useDialogueValues: false);
        place.ApplySettingsToScene(CombatEnvironment.NightString, useDialogueValues: false);
        Assert.NotEqual(123, light.FogEnd);
        place.ApplySettingsToScene(CombatEnvironment.DayString, useDialogueValues: false);
        Assert.Equal((123, new Vector2(5, 6)), (light.FogEnd, light.DiscPlace));

        CombatTimeOfDayEnvironmentSettings New() => new() { Light = light.Palette };
    }

    [Fact]
    public void In_the_first_fight_of_a_run_talents_show_their_signs_too()
    {
        Player.UnlockedWeaponTalents["Floodgate"] = 1;
        Play(ScriptFight.Open(["Encounter", "Floodgate"]));
        var signs = PopupManager.Instance.GetFromCache<TalentNotificationsPopup>()!;
        Assert.Same(_game.World.Find<CombatController>(), signs.Combat);
        // They wait for the introduction, which covers them.
        var introduction = _game.Popup<RotlingIntroductionPopup>();
        _game.Run(1);
        Assert.Empty(signs.RightEdgeRoot.GetAllBelow<TalentNotification>());
        introduction.StartClosingRoutine();
        _game.Run(2);
        Assert.Single(signs.RightEdgeRoot.GetAllBelow<TalentNotification>());
    }

    [Fact]
    public void A_finger_that_still_fires_closes_no_introduction()
    {
        Play(ScriptFight.Open(["Encounter"]));
        var introduction = _game.Popup<RotlingIntroductionPopup>();
        var button = introduction.Owner.GetBelow<UiButton>()!;
        for (var i = 0; i < 8; i++)
        {
            button.Clicked.Tell();
            _game.Run(0.36f);
        }

        Assert.True(PopupManager.Instance.IsOpen(introduction));
        _game.Run(0.5f);
        button.Clicked.Tell();
        _game.Run(0.6f);
        Assert.False(PopupManager.Instance.IsOpen(introduction));
    }

    [Fact]
    public void A_finger_that_lifts_while_the_fight_rests_leaves_the_trigger_to_others()
    {
        Play(ScriptFight.Open(["Encounter", "SMG"]));
        var input = _game.World.Use<InputService>();
        var middle = _game.World.Use<Screen>().Size / 2;
        var fight = Player.Combat!;
        input.Press(1, middle);
        var introduction = _game.Popup<RotlingIntroductionPopup>();
        input.Release(1, middle);
        _game.Until(() =>
        {
            introduction.StartClosingRoutine();
            return !introduction.Visible;
        });
        input.Press(2, middle);
        AssertFires();

        // One that stays down fires on.
        var controller = _game.World.Find<CombatController>()!;
        controller.OnPauseClicked();
        _game.Run(1);
        controller.OnPauseClicked();
        AssertFires();

        void AssertFires()
        {
            var before = fight.Weapon.ClipAmmo;
            _game.Run(0.5f);
            Assert.True(fight.Weapon.ClipAmmo < before);
        }
    }

    [Fact]
    public void A_lens_lies_over_what_is_said_and_is_gone_while_the_fight_rests_or_nobody_aims()
    {
        Player.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
        Play(ScriptFight.Open(["Encounter", "Rifle"]));
        var (fight, scope) = (_game.World.Find<CombatController>()!, _game.World.Find<ScopeController>()!);
        var (input, middle) = (_game.World.Use<InputService>(), _game.World.Use<Screen>().Size / 2);
        input.Press(1, middle);
        _game.Until(() => scope.ScopeRenderer.Active, 1);
        List<Canvas> canvases = [.. _game.World.Use<CanvasService>().Canvases];
        Assert.True(canvases.IndexOf(scope.Canvas) > canvases.IndexOf(_game.Popup<CombatHUD>().CombatFeed.Owner.GetAbove<Canvas>()!));
        foreach (var isShown in (bool[])[false, true])
        {
            fight.OnPauseClicked();
            _game.Until(() => scope.ScopeRenderer.Active == isShown, 1);
        }

        input.Release(1, middle);
        _game.Run(3);
        input.Press(1, middle);
        _game.Until(() => scope.ScopeRenderer.Active, 1);
        input.KeyDown(Key.R);
        _game.Run(0.2f);
        input.KeyUp(Key.R);
        // A weapon that is being loaded fires no shot.
        input.Release(1, middle);
        _game.Run(0.5f);
        Assert.False(scope.ScopeRenderer.Active);
    }

    [Fact]
    public void A_shot_beneath_the_curtain_hides_no_introduction()
    {
        _game.World.Routines.Start(null, ScriptFight.Open(["Encounter"]));
        // It is drawn ahead.
        _game.Until(() => PopupManager.Instance.GetFromCache<RotlingIntroductionPopup>() is { AtWork: true }, 60);
        var fight = _game.World.Find<CombatController>()!;
        fight.Model.RegisterFirstShot(fight.GetTime(), Player.TalentEvents);
        var introduction = _game.Popup<RotlingIntroductionPopup>();
        _game.Run(2);
        Assert.True(introduction is { AtWork: true, Content.Alpha: 1 });
    }

    [Fact]
    public void Who_runs_away_during_an_introduction_gets_back_to_the_map_and_can_shoot_in_the_next_fight()
    {
        Play(ScriptFight.Open(["Encounter"]));
        var introduction = _game.Popup<RotlingIntroductionPopup>();
        _game.World.Find<CombatController>()!.OnFleeClicked();
        _game.Popup<MissionEndPopup>();
        PopupManager.Instance.Close(introduction);
        GoOn();
        Return();
        Play(ScriptFight.Open(["Encounter"]));
        Assert.True(PopupManager.Instance.GetFromCache<CombatHUD>()!.Owner.GetBelow<Canvas>() is { Draws: true, TakesInput: true });
    }

    [Fact]
    public void Escape_closes_what_lies_over_the_results_of_a_fight_and_not_these()
    {
        Play(ScriptFight.Open(["Encounter"]));
        Play(ScriptFight.Win(_game.World), seconds: 240);
        var result = _game.Popup<MissionEndPopup>();
        PopupManager.Instance.Open<ItemDetailsPopup>(
            PopupManager.OpenFlags.SortOnTop, popup => popup.BindItem(Player.Inventory[0], Player, StoryManager.Instance.Pipeline!, [], false, false, true, null));
        _game.Popup<ItemDetailsPopup>();
        ShopUtil.OpenOutOfCurrencyPopup(CurrencyHelpers.SoftCurrency, withGoShop: true);
        Tooltip.Explain(_game.Popup<ShopOutOfCurrencyPopup>().MessageText.Owner, "Coins");
        _game.Popup<Tooltip>();
        for (var left = 4; left > 0; left--)
        {
            Assert.Equal(left, PopupManager.Instance.GetOpenPopupCount());
            _game.Press(Key.Escape);
            _game.Run(1);
        }

        Assert.Equal(result, PopupManager.Instance.FindTopmostPopup());
        Assert.Empty(_game.Problems);
    }

    [Theory]
    [InlineData("Encounter", "Jam.1", "Shotgun")]
    [InlineData("HumanBoss", "Rifle")]
    public void Fights_leave_nothing_behind(params string[] wishes)
    {
        List<int> objects = [];
        for (var i = 0; i < 4; i++)
        {
            Play(ScriptFight.Open(wishes));
            // The last one cleared the air at its end.
            Assert.True(_game.World.Find<CombatController>()!.CombatCamera.Fog);
            Play(ScriptFight.Win(_game.World), seconds: 240);
            _game.Popup<MissionEndPopup>();
            Collect();
            objects.Add(_game.World.Scenes.SelectMany(scene => scene.Roots).Sum(Count));
        }

        // Kinds that come seldom may still be new to the pool: each brings a dozen, once.
        Assert.InRange(objects[^1], 0, objects[1] + 25);

        static int Count(SceneObject item) => 1 + item.Transform.Children.Sum(child => Count(child.Owner));
    }

    private void Play(System.Collections.IEnumerator steps, float seconds = 120)
    {
        var routine = _game.World.Routines.Start(null, steps);
        _game.Until(() => routine.Done, seconds);
    }

    /// <summary>Past the results.</summary>
    private void GoOn()
    {
        var result = _game.Popup<MissionEndPopup>();
        _game.Run(1);
        result.CloseButton.Clicked.Tell();
    }

    private void Collect()
    {
        GoOn();
        // A site pays once it is cleared as a whole.
        if (Player.UnclaimedInfestedSite != null || PopupManager.Instance.IsOpen<InfestedSiteCompletePopup>())
        {
            var cleared = _game.Popup<InfestedSiteCompletePopup>();
            // The fight doesn't show again in between.
            Assert.True(PopupManager.Instance.GetFromCache<MissionEndPopup>()!.Visible || !cleared.Owner.GetAllBelow<IPopupMotion>().Exists(part => part.Moves));
            _game.Run(1);
            PopupManager.Instance.GetFromCache<InfestedSiteCompletePopup>()!.OnClickClose();
        }

        var reward = _game.Popup<RewardPopup>();
        // It opens by itself, and cards that are new wait.
        _game.Run(3);
        reward.OnRevealAllClick();
        _game.Run(3);
        _game.Tap("Done");
        Return();
    }

    private void Return()
    {
        _game.Until(() => GameRun.IsOnMap);
        Assert.Empty(_game.Problems);
    }
}
