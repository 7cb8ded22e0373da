namespace Ashmere.Combat;

/// <summary>Marks the part of a prop whose box nobody walks through.</summary>
public sealed class NavMeshColliderIdentifier : SceneComponent;
