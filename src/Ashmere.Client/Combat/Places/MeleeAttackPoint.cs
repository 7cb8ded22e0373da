namespace Ashmere.Combat;

/// <summary>Marks from where somebody without a gun strikes the hero of this spawn id.</summary>
public sealed class MeleeAttackPoint : SceneComponent
{
    public string Id { get; set; } = "";
}
