namespace Ashmere.Content.Screens;

/// <summary>A star of red light over the whole town. It rises once, opens, and its rays turn.</summary>
public sealed class FlareStar : UiComponent
{
    private const float Radius = 222, Glow = 470, Reach = 1240, Height = -336, RiseSeconds = 0.6f, Low = 0.24f, DegreesPerSecond = 1;
    private const int RayCount = 20;

    private static Picture? s_light;

    private readonly Move _rise = new();

    public SceneObject Rays { get; set; } = null!;

    /// <param name="emblem">Who calls; the disc is empty until it is known.</param>
    public static UiNode Create(UiNode emblem)
    {
        var star = new UiNode("Star")
        {
            Disc(Glow, Inks.Rot.WithAlpha(0.2f)), Disc(340, Inks.Rot.WithAlpha(0.34f)),
            new UiNode("Rays") { new UiImage { Sprite = s_light ??= Draw(), TakesInput = false } }.Size(Reach, Reach).Anchor(At.Middle).Out(out var rays),
            Disc(Radius, Color.Hex("#FF5A45")), Disc(190, Color.Hex("#FFE2C4")), emblem.Anchor(At.Middle),
        }.Size(0, 0).Anchor(At.Top, At.Middle);
        star.Add(new FlareStar { Rays = rays });
        return star;
    }

    protected override void OnEnable()
    {
        _rise.Jump(0);
        _rise.To(1, RiseSeconds, Motion.OutQuart);
        Place();
    }

    protected override void OnFrame()
    {
        Rays.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(DegreesPerSecond * World.Clock.UnscaledDelta));
        if (_rise.Value < 1)
        {
            _rise.Advance(World.Clock.UnscaledDelta);
            Place();
        }
    }

    /// <summary>Up from the gun, which is as far below the star as it reaches.</summary>
    private void Place()
    {
        var scale = float.Lerp(Low, 1, _rise.Value);
        Transform.LocalScale = new Vector3(scale, scale, 1);
        Rect.AnchoredPosition = new Vector2(0, Height - Glow * (1 - _rise.Value));
    }

    private static UiNode Disc(float radius, Color ink) => Kit.Shape(ink, radius).Size(2 * radius, 2 * radius).Anchor(At.Middle);

    /// <summary>Rays that fade from the star outwards.</summary>
    private static Picture Draw()
    {
        const int Size = 768;
        const float RayHalf = 0.16f, From = 0.3f;
        var picture = new Picture(Size, Size);
        for (var i = 0; i < Size * Size; i++)
        {
            var place = new Vector2(i % Size + 0.5f, i / Size + 0.5f) / (Size / 2f) - Vector2.One;
            float distance = place.Length(), turn = MathF.Atan2(place.Y, place.X) / MathF.Tau * RayCount;
            // How far inside its ray the pixel lies, in pixels.
            var inside = (RayHalf - MathF.Abs(turn - MathF.Round(turn))) * MathF.Tau / RayCount * distance * Size / 2;
            var fade = float.Clamp((distance - From) / (1 - From), 0, 1);
            var ink = Color.Lerp(Color.Hex("#FF7A45"), Inks.Rot, fade);
            var alpha = (byte)(255 * 0.62f * (1 - fade) * float.Clamp(inside + 0.5f, 0, 1));
            (picture.Pixels[4 * i], picture.Pixels[4 * i + 1], picture.Pixels[4 * i + 2], picture.Pixels[4 * i + 3]) = (
                (byte)(255 * ink.R), (byte)(255 * ink.G), (byte)(255 * ink.B), alpha);
        }

        return picture;
    }
}
