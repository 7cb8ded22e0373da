namespace Ashmere.Tests;

using System.Collections;
using System.Numerics;
using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.StoryEngine;

/// <summary>Fights on the player's own floor, which a desk simulates.</summary>
public sealed class FloorFightTests : IDisposable
{
    private readonly GameRun _game = new();

    public FloorFightTests()
    {
        DeviceClock.Source = new ScriptClock(_game.World.Clock);
        _game.EnterMap(4);
        GameRun.States.GlobalState!.Player!.IntroducedRotlings.AddRange(Enum.GetValues<RotlingType>());
    }

    private CombatController Fight => _game.World.Find<CombatController>()!;

    private bool IsOnOwnFloor => _game.World.Find<GroundPlane>()!.Look!.Active;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_fight_is_won_or_given_up_there_and_the_next_one_is_as_it_always_was()
    {
        // A desk by itself offers nothing of the kind.
        Open();
        Assert.False(_game.Popup<CombatHUD>().ArSelectButton.Owner.Active);
        (Vector3, bool, int) before = Look();
        Flee();

        _game.LayOutFloor();
        Open();
        ChooseFloor();
        _game.World.Use<InputService>().KeyDown(Key.D);
        _game.Run(1);
        _game.World.Use<InputService>().KeyUp(Key.D);
        Fight.RepositionAR();
        Play(ScriptFight.Win(_game.World), seconds: 240);
        Assert.True(_game.Popup<MissionEndPopup>().IsVictory);
        Assert.False(IsOnOwnFloor);
        _game.Run(1);
        _game.Popup<MissionEndPopup>().CloseButton.Clicked.Tell();
        var reward = _game.Popup<RewardPopup>();
        _game.Run(3);
        reward.OnRevealAllClick();
        _game.Run(3);
        _game.Tap("Done");
        _game.Until(() => GameRun.IsOnMap);

        Open();
        ChooseFloor();
        Flee();

        Open();
        Assert.Equal(before, Look());
        // Whoever shoots stays, also when the display was away for a moment.
        var hud = _game.Popup<CombatHUD>();
        hud.Owner.Active = false;
        hud.Owner.Active = true;
        Assert.True(hud.ArSelectButton.Interactable);
        Fight.Model.RegisterFirstShot(Fight.GetTime(), GameRun.States.GlobalState!.Player!.TalentEvents);
        _game.Run(0.1f);
        Assert.False(hud.ArSelectButton.Interactable);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void In_their_season_the_dead_wear_hats_on_large_heads()
    {
        Open();
        List<CombatRotlingView> rotlings = [.. Fight.Rotlings];
        // Not everybody has one.
        for (var i = 0; i < 40 && _game.World.Find<CombatEventHatView>(includeInactive: true) == null; i++)
            CombatEventsRotlingHats.Init(rotlings, Fight);
        _game.Run(0.2f);
        Assert.Equal("HatHolder", _game.World.Find<CombatEventHatView>()!.Owner.Parent!.Name);
        CombatEventsBigHeadMode.Init(rotlings);
        Assert.All(rotlings, rotling => Assert.Equal(3, rotling.Head!.Transform.LocalScale.X));
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Without_a_floor_the_fight_begins_where_it_was_to_be()
    {
        var floor = new NoFloor();
        _game.World.Use<AugmentedReality>().FloorFinder = () => floor;
        Open();
        (Vector3, bool, int) before = Look();
        _game.Popup<CombatHUD>().OnARSelectClicked();
        _game.Until(() => floor.FailedHandler != null);
        Assert.Empty(Fight.Rotlings);
        // After a while the player may give up. The device does, too.
        var search = _game.Popup<ARIntroPopup>();
        Assert.False(search.CancelButton.Owner.Active);
        _game.Run(8);
        Assert.True(search.CancelButton.Owner.Active);
        search.OnSwitchModeClicked();
        _game.Run(1);
        Assert.True(floor.IsOver);
        Assert.Equal(before, Look());
        Play(ScriptFight.Win(_game.World), seconds: 240);
        Assert.True(_game.Popup<MissionEndPopup>().IsVictory);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_lesson_leads_from_the_mission_to_the_players_own_floor()
    {
        _game.LayOutFloor();
        var marker = _game.FindMarker(MapMarkerType.Encounter);
        _game.GoTo(marker);
        var map = GameRun.States.CurrentState!.GetParent<MapState>().Controller!;
        _game.Until(() => map.MapInteractive);
        map.SelectMarker(marker);
        _game.Popup<MapEncounterPopup>();
        StoryManager.Instance.BeginChapter<ARContextTutorial>();
        _game.Run(1);
        _game.Popup<MapEncounterPopup>().FightButton.Click();
        _game.Run(1);
        Assert.True(GameRun.IsOnMap);

        _game.Popup<MessageFeedPopup>().TopFeed.OnQueryMessageAccept();
        _game.Until(() => _game.World.Find<CombatHUD>()?.ArSelectButton.Owner.ActiveInHierarchy == true);
        _game.Run(1);
        StoryManager.Instance.Event(GameEvent.AdvanceSequence, null);
        _game.Until(() => Fight.AREnabled && Fight.Rotlings.Count > 0);
        Assert.False(StoryManager.Instance.IsRunningChapter<ARContextTutorial>());
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_shared_film_is_rewarded_once_in_a_while()
    {
        _game.LayOutFloor();
        Open();
        ChooseFloor();
        Play(ScriptFight.Win(_game.World), seconds: 240);
        _game.Popup<MissionEndPopup>();
        var recorder = EditorFakeScreenRecordController.Instance;
        List<ScreenShot> moments = [];
        recorder.GetScreenShots(moments.AddRange);
        Assert.NotEmpty(moments);
        Assert.False(recorder.IsRecording);

        var player = GameRun.States.GlobalState!.Player!;
        var rewards = player.AwardedRewards.Count;
        Offer(recorder).OnShareHeadShot();
        Assert.True(PopupManager.Instance.GetFromCache<ShareMissionPopup>()!.ButtonsPostShare.Active);
        Assert.Equal(rewards + 1, player.AwardedRewards.Count);
        PopupManager.Instance.GetFromCache<ShareMissionPopup>()!.OnCloseClicked();
        _game.Run(1);
        Offer(recorder).OnShareFullVideo();
        _game.Run(1);
        Assert.False(PopupManager.Instance.IsOpen<ShareMissionPopup>());
        Assert.Equal((rewards + 1, 2), (player.AwardedRewards.Count, (int)player.VideoShares.ShareCount));

        // What couldn't be written may be tried again.
        var failing = Offer(DesktopScreenRecordController.Instance);
        failing.OnShareFullVideo();
        Assert.Contains("nothing was lost", _game.Popup<WarningPopup>().MessageLabel.Text);
        _game.Tap("Close");
        _game.Run(1);
        Assert.True(PopupManager.Instance.IsOpen<ShareMissionPopup>() && !failing.ProcessingOverlay.Active);
        Assert.Equal(2, (int)player.VideoShares.ShareCount);
        failing.OnCloseClicked();
        _game.Run(1);

        // Nothing has filmed an ordinary fight.
        var isLeft = false;
        PopupManager.Instance.Open<ShareMissionPopup>(popup => popup.Initialize(GameRun.States.GlobalState.Pipeline, player, (IScreenRecordController?)null, () => isLeft = true));
        _game.Run(1);
        Assert.True(isLeft && !PopupManager.Instance.IsOpen<ShareMissionPopup>());
        Assert.Empty(_game.Problems);

        ShareMissionPopup Offer(IScreenRecordController filmed)
        {
            PopupManager.Instance.Open<ShareMissionPopup>(popup => popup.Initialize(GameRun.States.GlobalState!.Pipeline, player, filmed, null));
            return _game.Popup<ShareMissionPopup>();
        }
    }

    [Fact]
    public void A_film_ends_with_the_games_name_however_long_frames_take()
    {
        var recorder = EditorFakeScreenRecordController.Instance;
        recorder.InitCombatRecording();
        PopupManager.Instance.Open<CombatVideoViewer>(popup => popup.Initialize(recorder, null));
        var name = _game.Popup<CombatVideoViewer>().PostRoll;
        _game.Popup<CombatVideoViewer>().OnShareClicked();
        _game.Until(() => recorder.IsRecording);
        var seen = 0;
        for (var frames = 0; frames < 30 && recorder.IsRecording; frames++)
        {
            _game.World.Frame(3);
            seen += name.Active && name.Get<UiGroup>()!.Alpha == 1 ? 1 : 0;
        }

        Assert.InRange(seen, 6, 10);
    }

    private void Open() => Play(ScriptFight.Open(["Encounter", "Pistol"]));

    private void ChooseFloor()
    {
        _game.Popup<CombatHUD>().OnARSelectClicked();
        _game.Until(() => Fight.AREnabled && Fight.Rotlings.Count > 0);
        Assert.True(IsOnOwnFloor);
        Assert.Null(_game.World.Find<CombatEnvironmentLoader>());
    }

    private void Flee()
    {
        _game.Popup<CombatHUD>().OnFleeClicked();
        Assert.False(_game.Popup<MissionEndPopup>().IsVictory);
        _game.Tap("Go on");
        _game.Until(() => GameRun.IsOnMap);
    }

    /// <summary>What is to be the same in each ordinary fight.</summary>
    private (Vector3 Eye, bool HasPlaceAndHands, int Roots) Look()
    {
        var eye = Fight.CombatCamera.Transform;
        // It breathes, and no edge of the thirds is near.
        return (
            Vector3.Round(eye.Position * 3) / 3,
            _game.World.Find<CombatEnvironment>() != null && !IsOnOwnFloor && Fight.PlayerView.Owner.GetAllBelow<Drawable>().TrueForAll(part => part.Enabled),
            eye.Owner.Scene!.Roots.Count(root => root.Get<ObjectPool.PoolableBehaviour>() == null));
    }

    private void Play(IEnumerator routine, float seconds = 120)
    {
        var running = _game.World.Routines.Start(null, routine);
        _game.Until(() => running.Done, seconds);
    }

    /// <summary>A device that finds nothing.</summary>
    private sealed class NoFloor : IARController
    {
        public ARInitialisedEventHandler? InitialisedHandler { get; set; }
        public ARFailedEventHandler? FailedHandler { get; set; }
        public ARLostEventHandler? LostHandler { get; set; }
        public OutsideARBoundsChangedEventHandler? OutsideBoundsHandler { get; set; }
        public PointCloudUpdated? PointCloudUpdatedHandler { get; set; }
        public bool IsOver { get; private set; }

        public void Init(Camera combatCamera) { }

        public void Terminate() => IsOver = true;

        public void Reposition() { }

        public bool HitTest(Vector2 screenPosition, out Vector3 position)
        {
            position = default;
            return false;
        }
    }
}
