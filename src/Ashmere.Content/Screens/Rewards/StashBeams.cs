using System.Numerics;
using Ashmere.UX.Popup;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>A beam of light from the place where the things were to each of their cards.</summary>
public sealed class StashBeams : UiComponent
{
    private const float Width = 210;

    private static Picture? s_light;

    private readonly List<UiNode> _beams = [];

    public SceneObject Cards { get; set; } = null!;
    public UiRect Source { get; set; } = null!;

    protected override void OnFrame()
    {
        int count = 0;
        foreach (Transform child in Cards.Transform.Children)
        {
            if (child.Owner.Active && child.Owner.Get<GachaCardBehaviour>() is { PrerollTimer: <= 0 } card)
                Point(count++, card.Rect);
        }

        for (int i = 0; i < _beams.Count; i++)
            _beams[i].Active = i < count;
    }

    private void Point(int index, UiRect card)
    {
        if (index == _beams.Count)
        {
            var beam = new UiNode("Beam") { new UiImage { Sprite = s_light ??= Draw(), TakesInput = false } }.Anchor(At.Middle, At.Bottom);
            Owner.AddChild(beam);
            _beams.Add(beam);
        }

        UiRect rect = _beams[index].Rect();
        Vector2 way = card.AnchoredPosition - Source.AnchoredPosition;
        rect.AnchoredPosition = Source.AnchoredPosition;
        rect.SizeDelta = new Vector2(Width * card.LocalScale.X, way.Length());
        rect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-way.X, way.Y));
    }

    /// <summary>Narrow and bright at its foot, wide and faint at its head.</summary>
    private static Picture Draw()
    {
        const int c_width = 128, c_height = 256;
        var picture = new Picture(c_width, c_height);
        for (int i = 0; i < c_width * c_height; i++)
        {
            float up = 1 - (float)(i / c_width) / c_height, aside = MathF.Abs(i % c_width + 0.5f - c_width / 2f) / (c_width / 2f);
            float edge = 0.09f + 0.89f * up;
            float light = float.Clamp((edge - aside) * 24, 0, 1) * float.Lerp(0.9f, 0.12f, MathF.Sqrt(up));
            (picture.Pixels[4 * i], picture.Pixels[4 * i + 1], picture.Pixels[4 * i + 2], picture.Pixels[4 * i + 3]) = (255, 213, 130, (byte)(255 * light));
        }

        return picture;
    }
}
