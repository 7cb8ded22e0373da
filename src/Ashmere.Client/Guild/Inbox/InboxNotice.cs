namespace Ashmere.UX;

/// <summary>One card of the inbox: what happened, and the one thing to do about it.</summary>
public sealed class InboxNotice(InboxNotice.NoticeKind kind, Action act)
{
    public enum NoticeKind
    {
        /// <summary>Kicked, banned, or away for too long.</summary>
        Shut,
        Unban,
        Requests,
        Safehouse,

        /// <summary>Something to hand out to the whole guild.</summary>
        ToGive,

        /// <summary>Something that others have handed out.</summary>
        Gift,
    }

    public NoticeKind Kind { get; } = kind;

    public bool IsGift => Kind == NoticeKind.Gift;

    public string Category { get; init; } = "";

    public string Title { get; set; } = "";

    public string Body { get; set; } = "";

    public string Button { get; init; } = "";

    public bool HasTitle => Title.Length > 0;

    public bool HasBody => Body.Length > 0;

    public bool HasCategory => Category.Length > 0;

    public bool HasReward => Reward != null;

    public Sprite? Picture { get; set; }

    /// <summary>What the button gives.</summary>
    public Sprite? Reward { get; init; }

    /// <summary>In session milliseconds; 0 for what doesn't end.</summary>
    public long Expires { get; init; }

    /// <summary>How long it can still be used.</summary>
    public string TimeLeft { get; set; } = "";

    public bool HasTimeLeft => TimeLeft.Length > 0;

    public void Act() => act();
}
