namespace Ashmere.Model;

/// <summary>A negative payload shortens the time between attacks.</summary>
public sealed class Quick : StatTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        ChangeCompanion(talentEvents, (hero, before) =>
        {
            hero.AttackRate += before.AttackRate * GetPayload();
            hero.BurstInterval += before.BurstInterval * GetPayload();
        });
}
