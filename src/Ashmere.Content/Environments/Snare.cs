namespace Ashmere.Content.Environments;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;

/// <summary>A trap that somebody set and never came back to. It has caught something.</summary>
internal static class Snare
{
    /// <param name="top">Where the rope is tied; three metres below there is room for nothing else.</param>
    public static SceneObject Create(Vector3 top, float yaw)
    {
        var snare = new SceneObject("Snare");
        snare.Transform.LocalPosition = top;
        snare.Transform.LocalRotation = Angles.ToRotation(0, yaw) * Angles.ToRotation(0, 0, 180);
        var rotling = snare.AddChild(Cast.HangingRotling().Copy());
        var rope = new MeshBuilder();
        var hemp = Color.Hex("#C9A578");
        rope.Limb(new(0, -HangingMotion.Rope, 0), new(0, 0.06f, 0), 0.016f, 0.016f, hemp, 4);
        rope.Limb(new(0, 0.04f, 0), new(0, 0.13f, 0), 0.062f, 0.056f, hemp, 6);
        rotling.AddChild(rope.ToObject("Rope"));
        return snare;
    }
}
