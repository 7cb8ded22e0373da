namespace Ashmere.UX;

/// <summary>A stone as high as a chance. It rises with the number over it, after those before it.</summary>
public sealed class ChanceStone : UiComponent
{
    private const float Seconds = 0.6f, Apart = 0.12f;

    private double _chance;
    private float _passed = -1;

    public required ItemRarity Rarity { get; set; }
    public required UiText Label { get; set; }

    /// <summary>That of what is certain, and that of what hardly ever happens.</summary>
    public float Highest { get; set; }

    public float Lowest { get; set; }

    public void Rise(double chance) => (_chance, _passed) = (chance, 0);

    public void Sink()
    {
        _passed = -1;
        Rect.Height = 0;
    }

    protected override void OnFrame()
    {
        if (_passed < 0)
            return;
        _passed += World.Clock.UnscaledDelta;
        float way = float.Clamp((_passed - (int)Rarity * Apart) / Seconds, 0, 1), share = 1 - MathF.Pow(1 - way, 4);
        Rect.Height = share * MathF.Max(Lowest, Highest * (float)_chance);
        Label.Text = DropRatesViewModel.GetText(way == 1 ? _chance : Math.Round(share * _chance, 2));
        if (way == 1)
            _passed = -1;
    }
}
