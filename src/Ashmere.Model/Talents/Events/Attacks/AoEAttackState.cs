namespace Ashmere.Model;

public enum AoEAttackState
{
    /// <summary>The attack's main target is hit.</summary>
    InitialAttack = 0,

    /// <summary>Those around it are hit.</summary>
    AdditionalAttack = 1,

    /// <summary>A talent asks for the others to be hit, too.</summary>
    PrepareAdditionalAttackTargets = 2,
}
