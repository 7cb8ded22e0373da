namespace Ashmere.Map;

using Korvane.Sdk.UX.Globalization;

/// <summary>
/// Helps new players who don't know where to go: turns them to a mission, points at the best one within reach after a
/// while, or tells them to look around, or to walk.
/// </summary>
public sealed class MissionSuggestionController
{
    private readonly SuggestionEvaluator _evaluator = new();
    private readonly FTUESuggestionEvaluator _ftueEvaluator = new();

    /// <summary>The selection of the suggestion alone: its own marker, and whether that is pointed at.</summary>
    private readonly MapCursorState _suggestedMission = new();

    private MapController _controller = null!;
    private MissionAvailability _missionAvailability;
    private bool _showMissionAvailability;
    private double _nextSuggestCheckTimestamp;
    private long _suggestionTresholdMs, _ftueSuggestionThresholdMs;

    private static double Now => World.Current.Clock.Time;

    public void Init(MapController mapController)
    {
        _controller = mapController;
        _suggestionTresholdMs = Ged.Instance.GetConfig<long>("Tutorial.FarTapWaitTime");
        _ftueSuggestionThresholdMs = Ged.Instance.GetFTUEConfig<long>("FTUE.SecondsBeforeMapHint");
        StoryManager.Instance.GameEventListeners += OnGameEvent;
    }

    public void Uninit() => StoryManager.Instance?.GameEventListeners -= OnGameEvent;

    /// <summary>After each frame, with all markers around the player.</summary>
    public void FindSuggestion(List<MapMarker> markers)
    {
        _evaluator.Reset();
        _ftueEvaluator.Reset();
        var evaluator = StoryManager.Instance.HasOngoingFTUE() ? _ftueEvaluator : _evaluator;
        foreach (var marker in markers)
            evaluator.AddCandidate(marker);
        SuggestMissions();
        _evaluator.BestCandidate = null;
    }

    /// <summary>As soon as its sign is there, until the player does something else.</summary>
    public void PointAt(MapMarker marker) => TrySuggestMission(marker, forceHighlight: false);

    public void OnGameEvent(GameEvent e, object? parameters)
    {
        switch (e)
        {
            case GameEvent.MapMarkerChanged:
                if (parameters is MapMarker marker && _suggestedMission.IsMaximized() && _suggestedMission.IsSelected(marker)
                    && !(marker.IsInRange && (marker.OnScreen || StoryManager.Instance.HasOngoingFTUE())))
                    ClearSuggestion(true);
                break;
            case GameEvent.ShowMarkerDetails or GameEvent.ContextMenuOpened or GameEvent.ExitMap or GameEvent.NewsFeedItemOpened or GameEvent.OpenRallyFlagMenu
                or GameEvent.TutorialChapterStarted or GameEvent.PopupOpened or GameEvent.OnFreeRoamButtonClick or GameEvent.OnFreeRoamStarted:
                ClearSuggestion(true);
                // Whatever is there after this counts as a change, and waits its time.
                _missionAvailability = MissionAvailability.Unavailable;
                break;
        }
    }

    private void SuggestMissions()
    {
        var isFirstTime = StoryManager.Instance.HasOngoingFTUE();
        TrySetCameraOrientation(isFirstTime);
        if (!_controller.CanTrySuggestMission() || _controller.Player.IsVisitingRallyFlag() || (!isFirstTime && StoryManager.Instance.HasOngoingTutorial()))
        {
            _missionAvailability = MissionAvailability.Unknown;
            return;
        }

        if (isFirstTime)
        {
            if (_ftueEvaluator.AccessibleMissionCount > 0 && !_showMissionAvailability)
                Announce(MissionAvailability.OnScreen);
            // Again and again, until its sign is there to be pointed at. A lesson that points at something itself knows better.
            if (_showMissionAvailability && Now >= _nextSuggestCheckTimestamp && StoryManager.Instance.Highlight is not { IsShown: true })
                TrySuggestMission(_ftueEvaluator.BestCandidate, forceHighlight: true);
            return;
        }

        var availability = _evaluator.AccessibleOnScreenMissionCount > 0 ? MissionAvailability.OnScreen
            : _evaluator.AccessibleMissionCount > 0 ? MissionAvailability.OffScreenOnly : MissionAvailability.Unavailable;
        // Who was told to look around, and did, has waited already.
        var atOnce = false;
        if (availability != _missionAvailability)
        {
            atOnce = (_missionAvailability, availability) == (MissionAvailability.OffScreenOnly, MissionAvailability.OnScreen) && !_showMissionAvailability;
            Announce(availability);
        }

        if (!_showMissionAvailability || (!atOnce && Now < _nextSuggestCheckTimestamp))
            return;
        _showMissionAvailability = false;
        switch (_missionAvailability)
        {
            case MissionAvailability.Unavailable:
                StoryManager.Instance.Event(GameEvent.NoPlayableContentNearby, null);
                break;
            case MissionAvailability.OffScreenOnly:
                SuggestCameraPan();
                break;
            case MissionAvailability.OnScreen when IsBeginner():
                TrySuggestMission(_evaluator.BestCandidate, forceHighlight: false);
                break;
        }
    }

    private void Announce(MissionAvailability availability)
    {
        _missionAvailability = availability;
        _showMissionAvailability = true;
        ClearSuggestion(true);
    }

    private void ClearSuggestion(bool resetTimer)
    {
        PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.Clear(MessageType.NoMissionReminder);
        if (_suggestedMission.HasSelection())
        {
            if (_suggestedMission.IsMaximized())
                StoryManager.Instance.Highlight?.Hide();
            _suggestedMission.ClearSelection();
        }

        if (resetTimer)
            _nextSuggestCheckTimestamp = Now + (StoryManager.Instance.HasOngoingFTUE() ? _ftueSuggestionThresholdMs : _suggestionTresholdMs) / 1000.0;
    }

    /// <summary>Once for each way onto the map.</summary>
    private void TrySetCameraOrientation(bool useFtueEvaluator)
    {
        var best = useFtueEvaluator ? _ftueEvaluator.BestCandidate : _evaluator.BestCandidate;
        if (best == null || !_controller.SessionState.SuggestMissionOnMapEntry || _suggestedMission.HasSelection()
            || !GameFeatureManager.Instance.IsEnabled(GameFeature.SuggestMission, true))
            return;
        StoryManager.Instance.Event(GameEvent.SuggestMission, null);
        _suggestedMission.Select(best);
        _suggestedMission.Minimize();
        _controller.LookAtMapMarker(best, StoryManager.Instance.IsRigged(RiggedFeature.AnimateCameraHeadingOnSuggestion));
        _controller.SessionState.SuggestMissionOnMapEntry = false;
    }

    private void TrySuggestMission(MapMarker? markerToSuggest, bool forceHighlight)
    {
        if (markerToSuggest?.HUD?.HighlightTarget is not { } target || _suggestedMission.IsMaximized())
            return;
        ClearSuggestion(false);
        _suggestedMission.Select(markerToSuggest);
        _suggestedMission.Maximize();
        StoryManager.Instance.HighlightMission(target, forceHighlight);
    }

    private void SuggestCameraPan()
    {
        if (IsBeginner())
            PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostMessage(Localization.Instance.GetText("Map.Msg.CameraPan"), MessageType.NoMissionReminder));
    }

    private bool IsBeginner() => _controller.Player.Level <= Ged.Instance.GetConfig<int>("Tutorial.FarTapMaxLevel");

    /// <summary>Finds the nearest mission, those in the middle of the screen first.</summary>
    private class SuggestionEvaluator
    {
        private const float OffCenterPenalty = 1000, OffScreenPenalty = 2000;
        private const float OffScreen = 0.45f, OffCenter = 0.3f;

        public MapMarker? BestCandidate { get; set; }
        public float BestFitness { get; private set; }
        public int AccessibleMissionCount { get; private set; }
        public int AccessibleOnScreenMissionCount { get; private set; }

        public void Reset()
        {
            (BestCandidate, BestFitness) = (null, float.PositiveInfinity);
            (AccessibleMissionCount, AccessibleOnScreenMissionCount) = (0, 0);
        }

        public void AddCandidate(MapMarker marker)
        {
            if (marker is not MapMissionMarker { Destroyed: false, IsInCooldown: false } mission || mission.IsLocked() || !IsWanted(mission) || mission.OutOfTries())
                return;
            float offset = MathF.Abs(mission.ViewportPosition.X - 0.5f), fitness = mission.DistanceFromPlayer;
            AccessibleMissionCount++;
            if (!mission.OnScreen || offset > OffScreen)
                fitness += OffScreenPenalty;
            else
            {
                AccessibleOnScreenMissionCount++;
                if (offset > OffCenter)
                    fitness += OffCenterPenalty;
            }

            if (fitness < BestFitness)
                (BestCandidate, BestFitness) = (mission, fitness);
        }

        protected virtual bool IsWanted(MapMissionMarker mission) => mission.IsInRange;
    }

    /// <summary>In their first hour players walk to a mission, too, and the story may choose which kind.</summary>
    private sealed class FTUESuggestionEvaluator : SuggestionEvaluator
    {
        protected override bool IsWanted(MapMissionMarker mission) =>
            StoryManager.Instance.GetRigParameter(RiggedFeature.FTUESuggestSpecificTypeOfMission) is not string { Length: > 0 } kind || mission.MissionSubtype?.Id == kind;
    }
}
