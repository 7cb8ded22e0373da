namespace Ashmere.Content.Screens;

/// <summary>A card that was just turned flashes, and what is rare goes on glowing in its colour.</summary>
public sealed class RevealGlow : UiComponent
{
    private const float SecondsOfFlash = 0.45f, PulseSeconds = 1.8f;

    private float _time;

    public UiShape Flash { get; set; } = null!;
    public UiShape Glow { get; set; } = null!;
    public CardFace Face { get; set; } = null!;

    protected override void OnEnable()
    {
        base.OnEnable();
        _time = 0;
        Show();
    }

    protected override void OnFrame()
    {
        _time += World.Clock.UnscaledDelta;
        Show();
    }

    private void Show()
    {
        var dark = float.Min(_time / SecondsOfFlash, 1);
        Flash.Color = Colors.White.WithAlpha(0.95f * (1 - dark) * (1 - dark));
        if (Face.Rarity > 0)
            Glow.Color = RarityColors.Of(Face.Rarity).Frame.WithAlpha(0.1f + 0.09f * Face.Rarity + 0.08f * MathF.Cos(_time * MathF.Tau / PulseSeconds));
    }
}
