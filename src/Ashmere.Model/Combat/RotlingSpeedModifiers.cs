namespace Ashmere.Model.Combat;

[Flags]
public enum RotlingSpeedModifiers : byte
{
    None = 0,
    VulnerableToCripplingShots = 1,
    MovesAtHerdSpeed = 2,
}
