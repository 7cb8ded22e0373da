namespace Ashmere.Combat;

/// <summary>Lights that are only wanted on a real floor.</summary>
public sealed class ARLightsController : SceneComponent
{
    public SceneObject[] Lights { get; set; } = [];

    public void ToggleLights(bool show)
    {
        foreach (var light in Lights)
            light.Active = show;
    }
}
