namespace Korvane.Engine;

/// <summary>Lies around something and takes the fingers that miss it, but not all of them.</summary>
public interface IPointerFilter
{
    /// <param name="below">What the finger would touch if this weren't there.</param>
    bool LetsThrough(SceneObject below);
}
