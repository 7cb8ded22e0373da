namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The sign of a division: the deeper the water, the more waves.</summary>
public sealed class DivisionSign : SceneComponent
{
    private const int Most = 3;

    private static readonly VectorIcon[] s_waves = [.. Enumerable.Range(1, Most).Select(Draw)];

    public required UiImage Sign { get; set; }

    /// <summary>From 0.</summary>
    public int Division { get; set => Sign.Sprite = s_waves[Math.Clamp(field = value, 0, Most - 1)]; }

    public static UiNode Create(float width)
    {
        var sign = Icon(s_waves[0], width * 0.62f, Colors.Lantern).Anchor(At.Middle);
        return new UiNode("Division")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(width / 2, width / 6), TakesInput = false },
            sign,
            new DivisionSign { Sign = sign.Get<UiImage>()! },
        }.Size(width, width * 1.1f);
    }

    private static VectorIcon Draw(int count)
    {
        var icon = new VectorIcon($"waves {count}");
        for (var i = 0; i < count; i++)
        {
            var y = 12 + (i - (count - 1) / 2f) * 6.4f;
            icon.Stroke(FormattableString.Invariant($"M3 {y}c3.3-4.4 6.2 4.4 9 0s5.7-4.4 9 0"), 2.8f);
        }

        return icon;
    }
}
