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
        var count = 0;
        foreach (var child in Cards.Transform.Children)
        {
            if (child.Owner.Active && child.Owner.Get<GachaCardBehaviour>() is { PrerollTimer: <= 0 } card)
                Point(count++, card.Rect);
        }

        for (var i = 0; i < _beams.Count; i++)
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

        var rect = _beams[index].Rect();
        var way = card.AnchoredPosition - Source.AnchoredPosition;
        rect.AnchoredPosition = Source.AnchoredPosition;
        rect.SizeDelta = new Vector2(Width * card.LocalScale.X, way.Length());
        rect.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-way.X, way.Y));
    }

    /// <summary>Narrow and bright at its foot, wide and faint at its head.</summary>
    private static Picture Draw()
    {
        const int width = 128, height = 256;
        var picture = new Picture(width, height);
        for (var i = 0; i < width * height; i++)
        {
            float up = 1 - (float)(i / width) / height, aside = MathF.Abs(i % width + 0.5f - width / 2f) / (width / 2f);
            var edge = 0.09f + 0.89f * up;
            var light = float.Clamp((edge - aside) * 24, 0, 1) * float.Lerp(1, 0.3f, MathF.Sqrt(up));
            (picture.Pixels[4 * i], picture.Pixels[4 * i + 1], picture.Pixels[4 * i + 2], picture.Pixels[4 * i + 3]) = (255, 213, 130, (byte)(255 * light));
        }

        return picture;
    }
}
