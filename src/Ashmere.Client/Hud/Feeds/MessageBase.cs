namespace Ashmere.UX;

using Korvane.Sdk.Audio;

/// <summary>
/// One message of a feed. It waits until the feed reveals it, rises to its place, lives for a while, and fades. The
/// settings are those of its template.
/// </summary>
public class MessageBase : SceneComponent
{
    private const float BounceHeight = 10, StaysPerSixtieth = 0.93f;

    private MessageFeed _feed = null!;
    private LayoutPhase _layoutPhase;
    private UiGroup _group = null!;
    private bool _reportFinishedAnimation;

    private enum LayoutPhase
    {
        None,
        Dirty,
        HasSize,
        Ready,
    }

    public MessageType MessageType { get; private set; }

    /// <summary>A new message of the same kind refreshes this one.</summary>
    public bool Stackable { get; set; }

    /// <summary>A new message of the same kind takes its place.</summary>
    public bool OnlyOne { get; set; }

    /// <summary>Hides while a newer message is there.</summary>
    public bool ShowOnlyWhenFirst { get; set; }

    /// <summary>Stays until it is dismissed.</summary>
    public bool Sticky { get; set; }

    /// <summary>Seconds to wait before the message may be revealed.</summary>
    public float PrerollSecs { get; set; }

    public float LifeTime { get; set; } = 4.5f;

    /// <summary>A click takes it away.</summary>
    public bool Interactive { get; set; } = true;

    public float Priority { get; set; } = MessagePriority.Default;
    public float FadeInOutTime { get; set; } = 0.5f;
    public float TransitionInTime { get; set; } = 0.5f;
    public float TransitionOutTime { get; set; } = 0.5f;
    public float UpdateAnimationTime { get; set; } = 0.4f;

    /// <summary>The height above the feed's foot, on the way to <see cref="TargetOffset"/>.</summary>
    public Vector2 BaseOffset { get; private set; }

    public Vector2 TargetOffset { get; internal set; }

    /// <summary>How often it was given content.</summary>
    public int ContentRefreshed { get; private set; }

    public bool Visible { get; private set; }
    public bool VisibleInContainer { get; internal set; }
    public bool InitialLayoutComplete { get; private set; }
    public bool Dismissed { get; private set; }
    public bool Activated { get; private set; }
    public double ShowTimestamp { get; private set; }
    public double DismissTimestamp { get; private set; }
    public double UpdateTimestamp { get; private set; }

    public bool ShouldBeDisplayed => Visible && VisibleInContainer && !Dismissed;

    internal float Height => Rect.Height;

    internal float Alpha => _group.Alpha;

    /// <summary>The audio event that it comes with, and each time it says something new.</summary>
    protected virtual string Sound => _feed.Sound;

    private UiRect Rect => (UiRect)Transform;

    /// <summary>Bound to the message's own button. Nobody can click away what he hasn't seen yet.</summary>
    public virtual void OnClick()
    {
        if (!Activated || _reportFinishedAnimation)
            return;
        _feed.OnMessageClick();
        if (Interactive)
            Dismiss();
    }

    public void Dismiss()
    {
        if (Dismissed)
            return;
        Dismissed = true;
        DismissTimestamp = World.Clock.Time;
    }

    /// <summary>The last step of everybody who fills a message.</summary>
    public void ContentUpdated()
    {
        if (ContentRefreshed > 0)
            UpdateTimestamp = World.Clock.Time;
        _layoutPhase = LayoutPhase.Dirty;
        ContentRefreshed++;
        if (Activated)
            LetHear();
    }

    internal void Initialize(MessageFeed feed, MessageType type)
    {
        (_feed, MessageType) = (feed, type);
        _group = Owner.GetOrAdd<UiGroup>();
        _group.Alpha = 0;
    }

    internal void Show()
    {
        Activated = _reportFinishedAnimation = true;
        LetHear();
    }

    protected virtual void OnRevealComplete() => StoryManager.Instance.Event(GameEvent.OnMessageFeedRevealCompleted, null);

    protected virtual void OnEnterTransitionIn()
    {
        if (_feed.MessageTransitionIn == TransitionStyle.PushUp)
            BaseOffset = new Vector2(0, -Height);
    }

    /// <summary>All from 0 to 1: how far it has come in, answered new content, and gone.</summary>
    protected virtual void Animate(float inRatio, float updateRatio, float outRatio)
    {
        BaseOffset = Vector2.Lerp(TargetOffset, BaseOffset, MathF.Pow(StaysPerSixtieth, World.Clock.Delta * 60));
        Rect.AnchoredPosition = BaseOffset + new Vector2(0, BounceHeight * MathF.Sin(MathF.PI * updateRatio));
    }

    protected override void OnFrame()
    {
        // The layout measures new content between two frames.
        if (_layoutPhase == LayoutPhase.Dirty)
        {
            _layoutPhase = LayoutPhase.HasSize;
            return;
        }

        if (_layoutPhase == LayoutPhase.HasSize && Activated)
            CompleteLayout();
        if (!Sticky && Visible && (LifeTime -= World.Clock.Delta) < 0)
            Dismiss();
        // Where nobody saw it fade, it doesn't begin to when the feed is back.
        if (Dismissed && (_group.Alpha <= 0 || World.Clock.Time - DismissTimestamp > FadeInOutTime))
            _feed.RemoveMessage(this);
        else if (InitialLayoutComplete)
            Move();
    }

    private void LetHear() => AudioEventManager.Instance?.PlayEvent(Sound);

    private void CompleteLayout()
    {
        if (!InitialLayoutComplete)
        {
            ShowTimestamp = World.Clock.Time;
            OnEnterTransitionIn();
            InitialLayoutComplete = true;
        }

        Visible = true;
        _layoutPhase = LayoutPhase.Ready;
        _feed.OnFeedChange();
    }

    private void Move()
    {
        var entered = Since(ShowTimestamp, TransitionInTime);
        var updated = ContentRefreshed > 0 ? Since(UpdateTimestamp, UpdateAnimationTime) : 0;
        var left = Dismissed ? Since(DismissTimestamp, TransitionOutTime) : 0;
        Animate(entered, updated, left);

        float target = ShouldBeDisplayed ? 1 : 0, step = World.Clock.Delta / FadeInOutTime;
        _group.Alpha = Math.Clamp(target, _group.Alpha - step, _group.Alpha + step);
        if (!_reportFinishedAnimation || updated < 1 || left > 0 || entered < 1 || _group.Alpha != target)
            return;
        _reportFinishedAnimation = false;
        OnRevealComplete();

        float Since(double time, float duration) => Math.Clamp((float)(World.Clock.Time - time) / duration, 0, 1);
    }
}
