namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The light behind a card that has just been raised: a flash, a ring that runs outwards, and rays that stay for a while.</summary>
public sealed class UpgradeGlow : UiComponent
{
    private const float SecondsToBloom = 0.55f, SecondsOfRing = 0.8f, SecondsOfFlash = 0.5f, FadesAfter = 2.7f, SecondsToFade = 0.7f, DegreesPerSecond = 16;
    private const float SmallRing = 0.3f, RingGrowth = 2.2f, Brightness = 0.55f;

    private float _time;

    public UiImage Rays { get; set; } = null!;
    public UiShape Ring { get; set; } = null!;
    public UiShape Flash { get; set; } = null!;

    /// <summary>What shows elsewhere at the same time.</summary>
    public List<SceneObject> Others { get; set; } = [];

    public static UiNode Create(params List<SceneObject> others)
    {
        var glow = new UiNode("UpgradeGlow")
        {
            new UiNode("Rays") { new UiImage { Sprite = ChestLight.DrawRays(), TakesInput = false }.Out(out var rays) }.Size(3800, 3800).Anchor(At.Middle),
            new UiNode("Ring") { new UiShape { Corners = 400, Border = 26, TakesInput = false }.Out(out var ring) }.Size(800, 800).Anchor(At.Middle),
            new UiNode("Flash") { new UiShape { Corners = 360, TakesInput = false }.Out(out var flash) }.Size(720, 720).Anchor(At.Middle),
        }.Size(720, 720);
        glow.Add(new UpgradeGlow { Rays = rays, Ring = ring, Flash = flash, Others = others });
        glow.Active = false;
        return glow;
    }

    protected override void OnEnable()
    {
        _time = 0;
        Others.ForEach(other => other.Active = true);
        Show();
    }

    protected override void OnDisable() => Others.ForEach(other => other.Alive()?.Active = false);

    protected override void OnFrame()
    {
        _time += World.Clock.Delta;
        Show();
    }

    private void Show()
    {
        float bloom = Share(0, SecondsToBloom), ring = Motion.OutQuad(Share(0, SecondsOfRing)), fading = Share(FadesAfter, SecondsToFade);
        Rays.Color = Colors.Lantern.WithAlpha(Brightness * bloom * (1 - fading));
        Rays.Transform.LocalScale = new Vector3(0.4f + 0.6f * Motion.OutBack(bloom));
        Rays.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(DegreesPerSecond * _time));
        Ring.Transform.LocalScale = new Vector3(SmallRing + RingGrowth * ring);
        (Ring.Color, Ring.BorderColor) = (Colors.White.WithAlpha(0), Colors.White.WithAlpha(0.8f * (1 - ring)));
        Flash.Color = Colors.White.WithAlpha(1 - Share(0, SecondsOfFlash));
    }

    private float Share(float from, float seconds) => float.Clamp((_time - from) / seconds, 0, 1);
}
