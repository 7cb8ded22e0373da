namespace Ashmere.Content;

using Ashmere.Content.Environments;
using Ashmere.Content.Screens;

/// <summary>The lake at night behind a page, wherever the window is wider than that.</summary>
public sealed class PageView : UiComponent
{
    private const float Shore = 0.3f;

    private static readonly LightPalette s_light = Daylight.Night.Light with { Disc = Color.Hex("#B9D3C4") };

    public SceneObject Lake { get; set; } = null!;

    public static UiNode Create()
    {
        var lake = new UiNode("Lake")
        {
            // Aside, where no page covers the moon.
            new UiNode("Sky") { new LakeSky { Light = s_light, Horizon = Shore, Width = 4, Sun = new(-0.6f, 0.66f), SunRadius = 0.1f } }.Fill(),
            Hills.Mirrored(static () => DuskHills.Range(("#1B4350", 180, 900, 150), ("#1B4350", 820, 760, 110), ("#15343F", 500, 620, 80))).Span(new(0, Shore), At.UpperRight),
            Kit.Shape(Color.Hex("#1D4A55"), lower: Colors.Ink).Span(Vector2.Zero, new(1, Shore + 0.001f)),
        }.Fill().Hidden();
        return new UiNode("View") { new PageView { Lake = lake }, lake }.Fill();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    protected override void OnFrame() => Show();

    private void Show() => Lake.Active = Owner.GetAbove<Canvas>() is { Beside: > 0 };
}
