namespace Ashmere.Model.Combat;

[Flags]
public enum RotlingTargetingModifiers : byte
{
    None = 0,
    PrioritizePlayer = 1,
    PrioritizeHero = 2,
}
