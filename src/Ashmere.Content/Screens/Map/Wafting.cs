namespace Ashmere.Content.Screens;

/// <summary>Steam that winds from one side to the other and back.</summary>
internal sealed class Wafting : SceneComponent
{
    private const float Seconds = 5;

    protected override void OnFrame()
    {
        var (sin, cos) = MathF.SinCos((float)(World.Clock.UnscaledTime % Seconds) / Seconds * MathF.Tau);
        Transform.LocalScale = new Vector3(cos, 1 + 0.06f * sin, 1);
    }
}
