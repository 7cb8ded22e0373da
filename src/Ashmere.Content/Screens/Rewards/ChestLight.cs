/*
 * Shows two discs and a wheel of rays behind a chest. Create builds the nodes and hands rays and
 * discs to the component, and OnFrame then scales the discs by the chest's IsOpen and turns the
 * rays. The rays are a picture computed once, on first use, and shared by all lights.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The light behind a chest. It grows when the lid opens, and its rays turn slowly.</summary>
public sealed class ChestLight : UiComponent
{
    /// <summary>
    /// Must be even: a quarter holds 3.5 spaces between rays, and its mirror images continue the
    /// pattern only if the rays fall on the same angles on both sides.
    /// </summary>
    private const int RayCount = 14;
    private const float DegreesPerSecond = 2.5f, ShutScale = 0.72f;

    private static readonly Lazy<Picture> s_quarter = new(DrawQuarter);

    private readonly Move _growth = new(ShutScale);

    public ChestBehaviour Chest { get; set; } = null!;
    public SceneObject Rays { get; set; } = null!;
    public SceneObject Discs { get; set; } = null!;

    public static UiNode Create()
    {
        var light = new UiNode("Light")
        {
            new UiNode("Rays") { new UiImage { Sprite = DrawRays(), Color = Color.Hex("#FFE2A0").WithAlpha(0.07f), TakesInput = false } }.Size(6400, 6400)
                .Anchor(At.Middle).Out(out var rays),
            new UiNode("Discs")
            {
                Shape(Colors.Lantern.WithAlpha(0.16f), 480).Size(960, 960).Anchor(At.Middle),
                Shape(Color.Hex("#FFD98A").WithAlpha(0.9f), 370).Size(740, 740).Anchor(At.Middle),
            }.Size(960, 960).Anchor(At.Middle).Out(out var discs),
        }.Size(960, 960);
        // Chest is still null here. The caller sets it before the first frame, because OnFrame
        // reads it at once.
        light.Add(new ChestLight { Rays = rays, Discs = discs });
        return light;
    }

    protected override void OnFrame()
    {
        // Unscaled, so the light moves on when game time is slowed or halted. A full turn takes
        // 360 / 2.5 = 144 seconds.
        var delta = World.Clock.UnscaledDelta;
        _growth.To(Chest.IsOpen ? 1 : ShutScale, 0.5f, Motion.OutBack);
        _growth.Advance(delta);
        Discs.Transform.LocalScale = new Vector3(_growth.Value, _growth.Value, 1);
        Rays.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(DegreesPerSecond * delta));
    }

    /// <summary>As a picture, because an icon as large as this would show steps. One quarter stands for all, which mirror it.</summary>
    internal static Sprite DrawRays() => new(s_quarter.Value) { Source = new(-1, -1, 1, 1) };

    private static Picture DrawQuarter()
    {
        const int Size = 512;
        const float HalfRay = 0.1f, Softness = 2;
        var quarter = new Picture(Size, Size) { WrapX = PictureWrap.Mirror, WrapY = PictureWrap.Mirror };
        var pixels = quarter.Pixels;
        pixels.AsSpan().Fill(byte.MaxValue);
        for (var i = 0; i < Size * Size; i++)
        {
            Vector2 place = new(i % Size + 0.5f, i / Size + 0.5f);
            var turn = MathF.Atan2(place.Y, place.X) / MathF.Tau * RayCount;
            // How far inside its ray the pixel lies, in pixels.
            var inside = (HalfRay - MathF.Abs(turn - MathF.Round(turn)) * MathF.Tau / RayCount) * place.Length();
            // Only alpha varies; the colour stays white for tinting. On the ray's edge inside is 0
            // and alpha 127, one pixel further in 255, one pixel out 0. Since inside is measured
            // in pixels and not as an angle, edges are equally soft near the centre and far out.
            pixels[4 * i + 3] = (byte)(byte.MaxValue * float.Clamp(inside / Softness + 0.5f, 0, 1));
        }

        return quarter;
    }
}
