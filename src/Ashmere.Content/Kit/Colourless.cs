namespace Ashmere.Content;

/// <summary>The world behind loses its colours for as long as this is there.</summary>
public sealed class Colourless : SceneComponent
{
    private const float Seconds = 0.2f;

    protected override void OnFrame()
    {
        var light = World.Use<WorldLight>();
        light.Greyness = MathF.Min(light.Greyness + World.Clock.UnscaledDelta / Seconds, 1);
    }

    protected override void OnDisable() => World.Use<WorldLight>().Greyness = 0;
}
