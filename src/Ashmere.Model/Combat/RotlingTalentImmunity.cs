namespace Ashmere.Model.Combat;

[Flags]
public enum RotlingTalentImmunity : byte
{
    None = 0,
    CripplingShot = 1,
}
