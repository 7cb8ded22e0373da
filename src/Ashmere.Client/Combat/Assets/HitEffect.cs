namespace Ashmere.Combat;

/// <summary>What a surface answers to a shot.</summary>
public enum HitEffect
{
    Nothing = 0,
    Default = 1,
    Metal = 2,
    Glass = 3,
    Wood = 4,
    Concrete = 5,
}
