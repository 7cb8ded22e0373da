namespace Ashmere.Content.Screens;

/// <summary>A counter swells and lights up while it counts what the player has gained.</summary>
public sealed class CounterLook : UiComponent
{
    private const float Swollen = 0.12f;

    private readonly Move _light = new();

    public CurrencyHUD Counter { get; set; } = null!;
    public UiGraphic Icon { get; set; } = null!;
    public Color IconColor { get; set; }

    protected override void OnFrame()
    {
        _light.To(Counter.IsCountingUp ? 1 : 0, Motion.Fade, Motion.OutQuad);
        var before = _light.Value;
        _light.Advance(World.Clock.UnscaledDelta);
        var light = _light.Value;
        // One long frame may lead all the way, and counts as well.
        if (light == before)
            return;
        Transform.LocalScale = new Vector3(1 + Swollen * light, 1 + Swollen * light, 1);
        Owner.Get<UiShape>()!.Color = Color.Lerp(Colors.Plate, Colors.Lantern, light);
        Icon.Color = Color.Lerp(IconColor, Colors.Ink, light);
        Counter.Amount?.Color = Color.Lerp(Colors.Bone, Colors.Ink, light);
        Counter.Amount?.MarkColor = Color.Lerp(Colors.Lantern, Colors.Ink, light);
    }
}
