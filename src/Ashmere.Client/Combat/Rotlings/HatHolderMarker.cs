namespace Ashmere.Combat;

/// <summary>Where a rotling wears its hat.</summary>
public sealed class HatHolderMarker : SceneComponent;
