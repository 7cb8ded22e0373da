using Ashmere.Model.Combat;

namespace Ashmere.Combat;

// Blows that have landed.
public sealed partial class CombatController
{
    private void OnHeroAttack(CombatHeroView hero, CombatActorView target)
    {
    }

    private void OnRotlingAttack(CombatRotlingView rotling, CombatActorView target)
    {
    }
}
