using System.Numerics;
using Ashmere.Model;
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
        RotlingModel model = rotling.Model!;
        // An early blow would end the session.
        if (_combatEnded || GetTime() - model.PreviousAttackTime <= model.AttackRate.ToMilliseconds())
            return;
        switch (target)
        {
            case CombatPlayerView:
                _pipeline.ExecuteCommand(new RotlingAttacksPlayerCommand(_combat.PlayerActor, model, _combat));
                _combatCameraComponent.TakeBlow(rotling.Transform.Position);
                if (_combat.PlayerActor.IsDead)
                    EndCombat(0);
                break;
            case CombatHeroView hero:
                HeroModel own = _player.GetHero(hero.Model!.Id)!;
                _pipeline.ExecuteCommand(new RotlingAttacksHeroCommand(_player, own, hero.Model, model));
                if (hero.Model.IsDead)
                {
                    hero.Escape();
                    _navigation.RemoveActor(hero.NavigationModel!);
                }

                break;
            case CombatRescueeView rescuee:
                _pipeline.ExecuteCommand(new RotlingAttacksRescueeCommand(_player, rescuee.Model!, model));
                if (rescuee.Model!.IsDead)
                {
                    rescuee.Kill(Vector3.Zero, null, 0, 0, (float)rescuee.Model.MaxHealth, useEffectDelay: false, out _);
                    _navigation.RemoveActor(rescuee.NavigationModel!);
                }

                break;
        }
    }
}
