namespace Ashmere.UX;

/// <summary>
/// Shows a <see cref="ChatLine"/>, as wide as its text up to a limit. It deals out its places itself, so that its height is
/// known before it shows.
/// </summary>
public sealed class ChatBubbleBehaviour : FeedItemBehaviour
{
    private const float MomentSeconds = 60, HeadGap = 18;

    public ChatLine Line { get; private set; } = null!;

    /// <summary>The bubble itself.</summary>
    public UiRect Ground { get; set; } = null!;

    public UiText MessageLabel { get; set; } = null!;
    public UiText TitleLabel { get; set; } = null!;
    public UiText? TimestampLabel { get; set; }
    public PlayerPortrait? Portrait { get; set; }
    public UiButton? Background { get; set; }
    public Color LinkColor { get; set; }

    /// <summary>Between the bubble's edges and the message. The title stands above it.</summary>
    public Padding Margins { get; set; }

    /// <summary>Of the whole row.</summary>
    public float MinHeight { get; set; }

    /// <summary>0 for bubbles as wide as the chat.</summary>
    public float MaxWidth { get; set; }

    /// <summary>Answers the height.</summary>
    public float Show(ChatLine line)
    {
        Line = line;
        MessageLabel.Text = Ged.Instance.GetConfig<bool>("Chat.Hyperlinks.Enabled") ? TextHelpers.Linkify(line.Text, LinkColor, needProtocol: true) : line.Text;
        // Otherwise a tap on the words is one on the bubble.
        MessageLabel.TakesInput = MessageLabel.Text != line.Text;
        TitleLabel.Text = line.Title;
        if (line.Portrait is { } portrait)
            Portrait?.Init(portrait.Icon, portrait.BGColor);
        UpdateTime();
        return Fit();
    }

    /// <summary>Time goes on while the chat is open.</summary>
    public void UpdateTime() => TimestampLabel?.Text =
        DateTimeHelpers.PrettyDateTime(DateTimeOffset.FromUnixTimeMilliseconds(Line.TimestampUtc).UtcDateTime, MomentSeconds);

    private float Fit()
    {
        var sides = Margins.Left + Margins.Right;
        var width = Owner.Rect().Width;
        if (MaxWidth > 0)
        {
            var head = TitleLabel.Measure(0).Preferred + HeadGap + (TimestampLabel?.Measure(0).Preferred ?? 0);
            // Rounded up: a text that is short of a hair's breadth breaks.
            width = MathF.Min(MaxWidth, MathF.Ceiling(MathF.Max(MessageLabel.Measure(0).Preferred, head)) + 1 + sides);
        }

        var message = MessageLabel.Rect;
        message.SizeDelta = new Vector2(width - sides, 0);
        var height = MathF.Ceiling(MessageLabel.Measure(1).Preferred);
        message.SizeDelta = new Vector2(width - sides, height);
        height = MathF.Max(height + Margins.Top + Margins.Bottom, MinHeight);
        if (MaxWidth > 0)
            Ground.SizeDelta = new Vector2(width, height);
        Owner.Rect().SizeDelta = Owner.Rect().SizeDelta with { Y = height };
        return height;
    }
}
