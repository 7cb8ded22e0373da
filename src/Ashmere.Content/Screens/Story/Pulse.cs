namespace Ashmere.Content.Screens;

/// <summary>Grows and shrinks a little, once a second, to say: go on here.</summary>
public sealed class Pulse : SceneComponent
{
    private const float Growth = 0.04f;

    protected override void OnFrame()
    {
        var scale = 1 + Growth * MathF.Sin((float)World.Clock.UnscaledTime * MathF.Tau);
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}
