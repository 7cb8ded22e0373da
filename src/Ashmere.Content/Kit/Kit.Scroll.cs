namespace Ashmere.Content;

public static partial class Kit
{
    /// <summary>A window on content that is longer than the room for it. The content grows downwards.</summary>
    public static UiNode Scroll(UiNode content) => new UiNode("Scroll")
    {
        new UiMask(),
        new UiHitArea(),
        new ScrollView { Content = content.Rect() },
        content.Top(0).Fit(width: false),
    };

    /// <summary>The same from side to side.</summary>
    public static UiNode ScrollAcross(UiNode content) => new UiNode("Scroll")
    {
        new UiMask(),
        new UiHitArea(),
        new ScrollView { Content = content.Rect(), Horizontal = true, Vertical = false },
        content.Left(0).Fit(height: false),
    };
}
