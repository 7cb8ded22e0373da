/*
 * OnFrame drives it all: it moves the volume along its fade and calls BeginBar once the audio
 * clock has reached NextBarTime. Parts are scheduled ahead, so what BeginBar starts is heard at
 * the NextBarTime it has just worked out. StartTrack only sets the tempo and the first boundary;
 * the next BeginBar schedules the opening parts. SetIntensity leaves a request that later bars
 * carry out. OnCreate must have run before StartTrack, as it builds the pool and the parts.
 */
namespace Korvane.Sdk.Audio.Experimental;

using System.Numerics;
using Korvane.Engine;

/// <summary>
/// Counts bars and exchanges the parts of a track at their boundaries: what is over by another one of its kind, and all of
/// them when the intensity changes.
/// </summary>
public sealed class MusicTrack : SceneComponent
{
    private readonly List<MusicPart> _trackParts = [];
    private AudioSourcePool _sourcePool = null!;
    private bool _startRequested;
    /// <summary>
    /// Volume a second; below 0 the track is destroyed once it is silent.
    /// </summary>
    private float _fadeSpeed;
    private UiText? _overlay;

    public MusicTrackDefinition TrackData { get; init; } = null!;
    public string DefinitionID => TrackData.DefinitionId;

    /// <summary>Playing now or from the next bar on.</summary>
    public List<MusicPart> CurrentParts { get; } = [];

    /// <summary>On the clock of <see cref="AudioManager.DspTime"/>.</summary>
    public double NextBarTime { get; private set; }
    public float CurrentVolume { get; private set; }
    public float CurrentTempo { get; private set; }
    public int CurrentBeatsPerBar { get; private set; }
    public int CurrentBar { get; private set; }
    public PartIntensity CurrentIntensity { get; private set; }
    /// <summary>
    /// Any means that nothing is asked for. A rapid request goes back to it once the layers are
    /// scheduled; a gradual one stays, so later parts keep to it too.
    /// </summary>
    public PartIntensity RequestedIntensity { get; private set; }
    public bool RequestedRapidChange { get; private set; }

    /// <summary>Writes on the screen what plays.</summary>
    public bool DrawDebug { get; set; }

    private double Beat => 60.0 / CurrentTempo;

    /// <summary>
    /// In seconds: tempo 120 and 4 beats give 0.5 × 4 = 2.
    /// </summary>
    private double Bar => Beat * CurrentBeatsPerBar;

    /// <summary>The first parts are heard a bar and a beat later.</summary>
    public void StartTrack()
    {
        StopImmediate(keepAlive: true);
        FadeIn();
        if (_trackParts.Count == 0)
        {
            World.Log.Warning("Trying to start a music track with no parts defined!");
            return;
        }

        // Bar needs the tempo of an opening background, so this comes before NextBarTime. While
        // the tempo is 0, OnFrame begins no bar.
        foreach (var part in _trackParts.FindAll(part => part.PartData is { PartType: PartType.Background, PartIntensity: PartIntensity.Start }))
            Follow(part.PartData);
        _startRequested = true;
        NextBarTime = AudioManager.DspTime + Bar;
    }

    /// <summary>Fades out and is gone.</summary>
    public void StopTrack() => FadeOut();

    /// <summary>
    /// The floor of 1 ms keeps a fade of 0 seconds from dividing by zero: volume 1 then rises by
    /// 1000 a second, and OnFrame clamps it.
    /// </summary>
    public void FadeIn() => _fadeSpeed = TrackData.TrackVolume / MathF.Max(TrackData.InitialFadeIn, 1e-3f);

    public void FadeOut() => _fadeSpeed = -TrackData.TrackVolume / MathF.Max(TrackData.InitialFadeOut, 1e-3f);

    /// <param name="keepAlive">It may begin anew.</param>
    public void StopImmediate(bool keepAlive)
    {
        _startRequested = false;
        CurrentParts.ForEach(part => part.StopImmediate());
        CurrentParts.Clear();
        if (keepAlive)
            return;
        _sourcePool.DestroySources();
        Owner.Destroy();
    }

    /// <param name="rapidChange">At the next bar, not when the layers are over.</param>
    public void SetIntensity(PartIntensity intensity, bool rapidChange)
    {
        if (TrackData.SingleIntensity)
            return;
        if (intensity != CurrentIntensity)
        {
            (RequestedIntensity, RequestedRapidChange) = (intensity, rapidChange);
            // The transition sounds at NextBarTime. With a rapid change, BeginBar schedules the
            // new layers at that moment for one bar later, so it bridges the bar between.
            ScheduleTransition(intensity, NextBarTime);
        }
        else if (RequestedIntensity != PartIntensity.Any && RequestedIntensity != intensity)
        {
            // The bar of the last change hasn't come, so what plays goes on.
            (RequestedIntensity, RequestedRapidChange) = (AfterStart(intensity), false);
            EndTransitions();
        }
    }

    protected override void OnCreate()
    {
        _sourcePool = new AudioSourcePool(Owner);
        var kinds = TrackData.TrackPartDefinitions.Select(part => part.PartType).Distinct().Count();
        _sourcePool.CreateSources(4 * kinds, TrackData.AudioMixerGroup ?? AudioConfigurationData.Instance?.DefaultMusicAudioMixerGroup);
        foreach (var definition in TrackData.TrackPartDefinitions)
            _trackParts.Add(Owner.Add(new MusicPart { PartData = definition, ParentTrack = this, SourcePool = _sourcePool }));
    }

    protected override void OnFrame()
    {
        CurrentVolume = float.Clamp(CurrentVolume + _fadeSpeed * World.Clock.UnscaledDelta, 0, TrackData.TrackVolume);
        // The volume is also 0 before a fade-in, so only a falling one ends the track.
        if (CurrentVolume == 0 && _fadeSpeed < 0)
            StopImmediate(keepAlive: false);
        else if (CurrentTempo > 0 && AudioManager.DspTime >= NextBarTime)
            BeginBar();
        if (DrawDebug)
            (_overlay ??= CreateOverlay()).Text = string.Concat(CurrentParts.Select(part => $"{part}\n\t\t\t\t"))
                + $"Dsp Time: {AudioManager.DspTime}\n\t\t\tCurrent Bar: {CurrentBar}\n\t\t\tCurrent Intensity: {CurrentIntensity}";
    }

    private UiText CreateOverlay()
    {
        var text = new UiText { FontSize = 20 };
        Owner.AddChild(new UiNode("Overlay")
        {
            new Canvas { Mode = CanvasMode.Overlay, TakesInput = false },
            new UiNode("Text") { text },
        });
        (text.Rect.AnchorMin, text.Rect.AnchorMax, text.Rect.Pivot) = (Vector2.UnitY, Vector2.UnitY, Vector2.UnitY);
        (text.Rect.AnchoredPosition, text.Rect.Size) = (new Vector2(10, -360), new Vector2(300, 300));
        return text;
    }

    /// <summary>
    /// Leans towards the front of the list: of two candidates the second needs a random value of
    /// 0.7 or more, so it comes in 30 % of draws. The sum stays below Count, so the index is in
    /// range; the list must not be empty.
    /// </summary>
    private static MusicPart Draw(List<MusicPart> candidates) =>
        candidates[(int)(0.3f + (candidates.Count - 1) * Random.Shared.NextSingle())];

    private void BeginBar()
    {
        foreach (var part in CurrentParts)
        {
            // A part counts 1 as it begins, since its start is this very boundary, so CurrentBar
            // is the number of the bar it is in.
            if (part.IsPlaying)
                part.CurrentBar++;
        }

        if (_startRequested)
        {
            _startRequested = false;
            NextBarTime += Beat;
            foreach (var part in _trackParts.FindAll(part => part.PartData.PartIntensity == PartIntensity.Start))
                StartPart(part);
            if (CurrentParts.Count == 0)
                World.Log.Warning("Trying to start a music track with no starting parts defined!");
            return;
        }

        // Advanced before anything is scheduled: new parts start at this time, and a new
        // background changes the tempo that Bar is based on.
        NextBarTime += Bar;
        CurrentBar++;
        if (RequestedRapidChange && RequestedIntensity != PartIntensity.Any)
        {
            foreach (var part in CurrentParts.FindAll(part => part.PartData.PartType != PartType.Transition))
                ScheduleRandomPart(part.PartData.PartType, RequestedIntensity);
            RequestedIntensity = PartIntensity.Any;
            return;
        }

        RequestedRapidChange = false;
        // A copy, as the loop adds and removes parts.
        foreach (var part in CurrentParts.ToArray())
        {
            var data = part.PartData;
            // With 8 active bars the transition is scheduled at bar 7, sounds from the start of
            // bar 8 and so covers the last one.
            if (data.PartType == PartType.Background && part.CurrentBar == data.ActiveBars - 1)
                ScheduleTransition(data.PartIntensity, NextBarTime);
            // Equal means that the last bar has just begun, so what follows is set for its end.
            if (part.CurrentBar < data.ActiveBars)
                continue;
            if (data.PartType == PartType.Transition)
                End(part, Bar);
            else
                ScheduleRandomPart(data.PartType, RequestedIntensity != PartIntensity.Any ? RequestedIntensity : AfterStart(data.PartIntensity));
        }
    }

    /// <summary>
    /// Start only opens the track, so what follows an opening part is Low.
    /// </summary>
    private static PartIntensity AfterStart(PartIntensity intensity) => intensity == PartIntensity.Start ? PartIntensity.Low : intensity;

    private void ScheduleRandomPart(PartType type, PartIntensity intensity)
    {
        var candidates = _trackParts.FindAll(part => part.PartData.PartType == type && part.PartData.PartIntensity == intensity);
        // Another intensity will do if the wanted one has no part of this kind; without any, what
        // plays stays current.
        if (candidates.Count == 0)
            candidates = _trackParts.FindAll(part => part.PartData.PartType == type && part.PartData.PartIntensity != PartIntensity.Start);
        if (candidates.Count == 0)
            return;
        var next = Draw(candidates);
        // With one candidate the remainder leads back to it, so it repeats all the same.
        if (!TrackData.AllowConsequtivePlays && CurrentParts.Contains(next))
            next = candidates[(candidates.IndexOf(next) + 1) % candidates.Count];
        // The old ones end first: next may be one of them, and ending it after its new start would
        // stop that instead. The delay lets them play on for a bar.
        foreach (var part in CurrentParts.FindAll(part => part.PartData.PartType == type))
            End(part, Beat * part.PartData.BeatsPerBar);
        StartPart(next);
    }

    private void ScheduleTransition(PartIntensity intensity, double time)
    {
        // Comes before the draw, as the same part may be drawn again and must not be stopped after
        // its new start. If no transition fits, the layers change without one.
        EndTransitions();
        var candidates = _trackParts.FindAll(part => part.PartData.PartType == PartType.Transition
            && (intensity == PartIntensity.Any || part.PartData.PartIntensity == AfterStart(intensity)));
        if (candidates.Count == 0)
            return;
        var transition = Draw(candidates);
        CurrentParts.Add(transition);
        transition.Schedule(time);
    }

    private void EndTransitions()
    {
        // No delay: a transition still waiting for its bar is released unheard, one that plays
        // begins its fade.
        foreach (var part in CurrentParts.FindAll(part => part.PartData.PartType == PartType.Transition))
            End(part, 0);
    }

    private void StartPart(MusicPart part)
    {
        part.Schedule(NextBarTime);
        CurrentParts.Add(part);
        if (part.PartData.PartType == PartType.Background)
            Follow(part.PartData);
    }

    private void End(MusicPart part, double delay)
    {
        part.StopScheduled(delay);
        CurrentParts.Remove(part);
    }

    private void Follow(MusicPartDefinition background) =>
        (CurrentTempo, CurrentBeatsPerBar, CurrentIntensity) = (background.Tempo, background.BeatsPerBar, background.PartIntensity);
}
