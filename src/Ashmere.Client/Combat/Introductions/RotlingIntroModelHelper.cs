using Korvane.Engine;

/// <summary>The parts of an enemy's model that its introduction moves and outlines.</summary>
public sealed class RotlingIntroModelHelper : SceneComponent
{
    public List<MeshView> StaticMeshOutlineRenderers { get; set; } = [];

    public List<FigureView> SkinnedMeshOutllneRenderers { get; set; } = [];

    public SceneObject Head { get; set; } = null!;
}
