namespace Ashmere.UX;

/// <summary>Shows short messages in its rectangle, one after the other, the newest at its foot. One that is higher hangs from the top.</summary>
public class MessageFeed : UiComponent
{
    private float _coolOff;
    private double _refreshAllowedAfterTime;

    public TransitionStyle MessageTransitionIn { get; set; } = TransitionStyle.PushUp;

    /// <summary>At the same time; 0 for as many as fit.</summary>
    public int MaxMessages { get; set; }

    /// <summary>Between two newcomers.</summary>
    public float FeedCooloffSecs { get; set; } = 0.5f;

    public int Spacing { get; set; }

    /// <summary>The audio event of messages in which nobody speaks.</summary>
    public virtual string Sound => "";

    /// <summary>The newest first, like the other lists.</summary>
    [NotCopied]
    public List<MessageBase> AllMessages { get; } = [];

    [NotCopied]
    public List<MessageBase> ShownMessages { get; } = [];

    [NotCopied]
    public List<MessageBase> PendingMessages { get; } = [];

    /// <summary>The message to fill and to <see cref="Post"/>: a new one, or one that is there and may be refreshed.</summary>
    public T GetMessage<T>(MessageType type, T template) where T : MessageBase
    {
        if (GetLatestMessage() is T { Stackable: true } latest && latest.MessageType == type)
            return latest;
        if (AllMessages.Find(message => message.OnlyOne && message.MessageType == type) is { } only)
        {
            if (only is T { Stackable: true } refreshed)
                return refreshed;
            only.Dismiss();
        }

        var copy = template.Owner.Copy();
        copy.Active = false;
        copy.Transform.SetParent(Transform, keepWorld: false);
        var message = copy.Get<T>()!;
        message.Initialize(this, type);
        return message;
    }

    public void Post(MessageBase message)
    {
        if (message.Owner.Active)
            return;
        message.Owner.Active = true;
        AllMessages.Insert(0, message);
        PendingMessages.Insert(0, message);
    }

    /// <summary>No newcomers for so long, in real seconds.</summary>
    public void PauseNewPosts(float pauseSeconds) => _refreshAllowedAfterTime = Math.Max(_refreshAllowedAfterTime, World.Clock.RealTime + pauseSeconds);

    public virtual bool FeedRunning() => true;

    public MessageBase? GetLatestMessage() => AllMessages.Find(message => !message.Dismissed);

    public float GetMaxMessagePriorityInFeed() => AllMessages.Select(message => message.Priority).DefaultIfEmpty(float.NegativeInfinity).Max();

    public virtual void Clear() => Clear(_ => true);

    public void Clear(MessageType type) => Clear(message => message.MessageType == type);

    /// <summary>Takes away what a player could have clicked away.</summary>
    public void SoftWipe()
    {
        _coolOff = 0;
        foreach (var message in ShownMessages)
        {
            if (message.Interactive)
                message.Dismiss();
        }
    }

    public void RemoveMessage(MessageBase message)
    {
        AllMessages.Remove(message);
        ShownMessages.Remove(message);
        PendingMessages.Remove(message);
        message.Owner.Destroy();
        OnFeedChange();
    }

    /// <summary>Stacks the messages anew. Those that don't fit fade, and come back when there is room.</summary>
    public void OnFeedChange()
    {
        float total = 0;
        var count = 0;
        foreach (var message in ShownMessages)
        {
            if (message.InitialLayoutComplete)
            {
                var fits = count == 0 || total + message.Height <= Rect.Height;
                message.VisibleInContainer = fits && (MaxMessages == 0 || count < MaxMessages) && (count == 0 || !message.ShowOnlyWhenFirst);
                if (MessageTransitionIn == TransitionStyle.PushUp)
                {
                    if (total == 0)
                        total = MathF.Min(0, Rect.Height - message.Height);
                    message.TargetOffset = new Vector2(0, total);
                    if (message.ShouldBeDisplayed || message.Alpha > 0)
                        total += message.Height + Spacing;
                }
            }

            if (message.ShouldBeDisplayed)
                count++;
        }
    }

    public virtual void OnMessageClick()
    {
    }

    protected override void OnFrame()
    {
        var delta = World.Clock.Delta;
        _coolOff -= delta;
        for (var i = PendingMessages.Count - 1; i >= 0; i--)
        {
            var message = PendingMessages[i];
            if (message.PrerollSecs > 0)
            {
                message.PrerollSecs -= delta;
            }
            else if (_coolOff <= 0 && World.Clock.RealTime > _refreshAllowedAfterTime && FeedRunning())
            {
                message.Show();
                ShownMessages.Insert(0, message);
                PendingMessages.RemoveAt(i);
                _coolOff = FeedCooloffSecs;
            }
        }
    }

    private void Clear(Predicate<MessageBase> match)
    {
        _coolOff = 0;
        foreach (var message in AllMessages.FindAll(match))
        {
            message.Dismiss();
            // Nothing fades while the clock stands.
            if (!message.Activated || World.Clock.Scale == 0)
                RemoveMessage(message);
        }
    }
}
