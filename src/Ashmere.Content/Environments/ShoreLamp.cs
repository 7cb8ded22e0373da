namespace Ashmere.Content.Environments;

/// <summary>One of the great lamps that show survivors the way home. It stands before the water, where everybody sees whether it burns.</summary>
internal static class ShoreLamp
{
    /// <summary>Of its light.</summary>
    public const float Height = 3.9f;

    private const float Size = 6.4f;

    /// <summary>Behind the last row, so that it hides nobody.</summary>
    private static readonly Vector3 s_foot = new(0.7f, 0, 20.8f);

    public static MeshBuilder Build(bool isLit) =>
        new MeshBuilder().Loft(6, Inks.Gun, new(-0.5f, 0.3f), new(0, 0.3f), new(0.35f, 0.16f), new(Height - 0.6f, 0.09f)).Add(Lamp.Build(isLit), new(0, Height, 0), scale: Size);

    public static SceneObject WithLamp(this SceneObject place, Daylight time, bool isLit) => place.WithLamp(time, isLit, s_foot, scale: 1.2f);

    public static SceneObject WithLamp(this SceneObject place, Daylight time, bool isLit, Vector3 foot, float scale)
    {
        place.AddChild(new SceneObject("ShoreLamp") { Transform = { LocalPosition = foot, LocalScale = new(scale) } }).AddChild(Build(isLit).ToObject("Lamp"));
        if (isLit)
            place.AddChild(Air.Halos([(foot + new Vector3(0, Height, 0.4f) * scale, 1.9f * scale)], time.HasLamps ? 0.3f : 0.4f, Color.Hex("#FFC25A")));
        return place;
    }
}
