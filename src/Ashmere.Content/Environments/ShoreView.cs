namespace Ashmere.Content.Environments;

/// <summary>Fits the lake to the window, lets the lantern flicker, and gives everything back at the end.</summary>
public sealed class ShoreView : SceneComponent
{
    private const float FieldOfView = 54, NarrowestAspect = 0.5625f;

    private Vector2 _size;
    private int _mirrorFrames;
    private List<MeshView> _views = [];

    public required Camera Mirror { get; set; }
    public required Camera Front { get; set; }
    public required LakeSky Sky { get; set; }
    public required Ripples Water { get; set; }
    public required Transform Lantern { get; set; }
    public required Canvas Air { get; set; }
    public required UiRect Shine { get; set; }

    protected override void OnCreate() => _views = Owner.GetAllBelow<MeshView>(includeInactive: true);

    /// <summary>Before the first frame is drawn: without its own picture, the mirror would draw into the window.</summary>
    protected override void OnStart() => Fit(Front.PixelSize);

    protected override void OnFrame()
    {
        if (_size != Front.PixelSize)
            Fit(Front.PixelSize);
        else if (Mirror.Enabled && ++_mirrorFrames > 1)
            Mirror.Enabled = false;
    }

    protected override void OnLateFrame()
    {
        var seen = Front.WorldToScreen(Lantern.Position);
        Shine.AnchoredPosition = Air.ScreenToCanvas(new Vector2(seen.X, seen.Y));
        var time = (float)World.Clock.UnscaledTime;
        Shine.LocalScale = new Vector3(1 + 0.05f * MathF.Sin(time * 7) * MathF.Sin(time * 2.9f));
    }

    protected override void OnDestroy()
    {
        Mirror.Target?.Release();
        foreach (var view in _views)
            view.Mesh?.Release();
    }

    private void Fit(Vector2 size)
    {
        _size = size;
        float aspect = size.X / size.Y, half = MathF.Tan(FieldOfView * MathF.PI / 360) * MathF.Max(NarrowestAspect / aspect, 1);
        Mirror.FieldOfView = Front.FieldOfView = MathF.Atan(half) * 360 / MathF.PI;
        Mirror.Target?.Release();
        // What stands in the water stands still, so the mirror is drawn but once.
        Water.Mirror = Mirror.Target = Picture.ForCamera((int)size.X, (int)size.Y);
        (Mirror.Enabled, _mirrorFrames) = (true, 0);

        var light = World.Use<WorldLight>();
        Sky.Horizon = Water.Horizon = Seen(Vector2.Zero).Y;
        Sky.Width = Water.Width = aspect;
        Sky.Sun = Seen(light.DiscPlace);
        Sky.SunRadius = MathF.Tan(light.DiscRadius * MathF.PI / 180) / half / 2;
        Water.Sun = Sky.Sun.X;
        // Only a wide window shows the water on both sides of the bank.
        Water.Foot = aspect < 0.6f ? 0.19f : 0;
    }

    /// <summary>Where a direction of the sky lies on the screen: aside from its middle and up from its foot, as shares of its height.</summary>
    private Vector2 Seen(Vector2 direction)
    {
        var way = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(-direction.Y, direction.X));
        var pixel = Front.WorldToScreen(Front.Transform.Position + way * 1000);
        return new Vector2(pixel.X - _size.X / 2, pixel.Y) / _size.Y;
    }
}
