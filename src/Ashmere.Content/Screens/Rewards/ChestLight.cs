namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using static Ashmere.Content.Kit;

/// <summary>The light behind a chest. It grows when the lid opens, and its rays turn slowly.</summary>
public sealed class ChestLight : UiComponent
{
    private const int RayCount = 14;
    private const float DegreesPerSecond = 2.5f, ShutScale = 0.72f;

    /// <summary>The lower right quarter of the rays.</summary>
    private static readonly Shot s_shot = new(new(-0.499f, -0.499f, 10), new(-0.499f, -0.499f, 0), 5.714f, 1536, 1536) { Large = true };

    private readonly Move _growth = new(ShutScale);

    public ChestBehaviour Chest { get; set; } = null!;
    public SceneObject Rays { get; set; } = null!;
    public SceneObject Discs { get; set; } = null!;

    public static UiNode Create()
    {
        var light = new UiNode("Light")
        {
            new UiNode("Rays") { new UiImage { Sprite = DrawRays(), Color = Color.Hex("#FFE2A0").WithAlpha(0.07f), TakesInput = false } }.Size(6400, 6400).Anchor(At.Middle).Out(out var rays),
            new UiNode("Discs")
            {
                Shape(Colors.Lantern.WithAlpha(0.16f), 480).Size(960, 960).Anchor(At.Middle),
                Shape(Color.Hex("#FFD98A").WithAlpha(0.9f), 370).Size(740, 740).Anchor(At.Middle),
            }.Size(960, 960).Anchor(At.Middle).Out(out var discs),
        }.Size(960, 960);
        light.Add(new ChestLight { Rays = rays, Discs = discs });
        return light;
    }

    protected override void OnFrame()
    {
        var delta = World.Clock.UnscaledDelta;
        _growth.To(Chest.IsOpen ? 1 : ShutScale, 0.5f, Motion.OutBack);
        _growth.Advance(delta);
        Discs.Transform.LocalScale = new Vector3(_growth.Value, _growth.Value, 1);
        Rays.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(DegreesPerSecond * delta));
    }

    /// <summary>As a picture, because an icon as large as this would show steps. One quarter stands for all, which mirror it.</summary>
    internal static Sprite DrawRays()
    {
        var quarter = CardArt.Still("Rays", s_shot, () =>
        {
            var mesh = new MeshBuilder { Glow = 1 };
            for (var i = 0; i < RayCount; i++)
            {
                var angle = MathF.Tau * i / RayCount;
                mesh.Sheet(Colors.White, Vector3.Zero, Edge(angle - 0.1f), Edge(angle + 0.1f));
            }

            return mesh;

            static Vector3 Edge(float angle) => new(MathF.Cos(angle), MathF.Sin(angle), 0);
        });
        quarter.WrapX = quarter.WrapY = PictureWrap.Mirror;
        return new Sprite(quarter) { Source = new(-1, -1, 1, 1) };
    }
}
