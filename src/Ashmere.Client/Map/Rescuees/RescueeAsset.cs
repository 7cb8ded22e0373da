namespace Ashmere.Map;

/// <param name="id">That of the survivor in the game's data.</param>
/// <param name="Template">With a <see cref="MapRescueeBehaviour"/>.</param>
public sealed record RescueeAsset(string id, SceneObject Template);
