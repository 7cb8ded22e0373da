namespace Ashmere.Combat;

/// <summary>Marks where actors with this spawn id stand or appear.</summary>
public sealed class SpawnLocationEditor : SceneComponent
{
    public string Id { get; set; } = "";

    /// <summary>Where a hero in cover may look out.</summary>
    public List<float> PeekDirections { get; set; } = [];
}
