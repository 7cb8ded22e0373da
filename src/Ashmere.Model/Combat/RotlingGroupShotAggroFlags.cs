namespace Ashmere.Model.Combat;

[Flags]
public enum RotlingGroupShotAggroFlags : byte
{
    None = 0,
    GroupWasHit = 1,
    SilentShotTalentWasApplied = 2,
    BowWasUsed = 4,
}
