namespace Ashmere.Content.Effects;

using static Korvane.Engine.Color;

/// <summary>What comes down over the fights of a cup, by the name that the cup's row gives it.</summary>
public static class CupWeather
{
    private static readonly Mesh s_paper = new MeshBuilder().Box(Vector3.Zero, new(1, 0.06f, 0.6f), White).ToMesh("Paper");
    private static readonly Mesh s_petal = new MeshBuilder().Ball(Vector3.Zero, new Vector3(0.5f, 0.1f, 0.34f), White, 5, 3).ToMesh("Petal");
    private static readonly Mesh s_flake = new MeshBuilder().Ball(Vector3.Zero, 0.5f, White, 5, 3).ToMesh("Flake");

    public static SceneObject Confetti { get; } = Emitter.Combine(
        "Confetti", Fall(s_paper, Inks.Ember), Fall(s_paper, Inks.Lantern), Fall(s_paper, Inks.Bone), Fall(s_paper, Inks.Mere));

    public static SceneObject Petals { get; } = Emitter.Combine("Petals", Fall(s_petal, Hex("#F2A7B4")) with { Rate = 5 }, Fall(s_petal, Hex("#FBE3DC")) with { Rate = 5 });

    public static SceneObject Snow { get; } = Emitter.Combine("Snow", Fall(s_flake, Inks.Bone) with { Rate = 30, Size = 0.035f });

    private static Emitter Fall(Mesh mesh, Color ink) => new(ink, ink)
    {
        Mesh = mesh, Rate = 5, Loops = true, Size = 0.08f, Speed = 0.35f, Life = 9, Radius = 7, Gravity = 0.26f, Growth = 0, GrowsFrom = 0.9f
    };
}
