/*
 * Clears the fatigue of surviving and fallen companions after a mission if a single draw succeeds,
 * and reports whom it rested.
 */
namespace Ashmere.Model;

/// <summary>After a mission, all companions may be rested at once.</summary>
public sealed class FullHealing : PerkTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnEndMissionHeal.Subscribe(this, end =>
        {
            if (!IsTriggered(end.CombatRandom))
                return;
            var healed = new OrderedDictionary<string, object>();
            // Companions without a persistent hero and heroes already rested by the end time are
            // left out.
            foreach (var companion in end.AliveCompanions.Concat(end.DeadCompanions))
                if (companion.PersistentCompanionModel?.Ref is { } hero && end.Time < hero.FatiguedUntilUtcUnixMs)
                {
                    // The old time must be saved before it is set to 0, or the report would lose
                    // it.
                    healed[hero.Id] = hero.FatiguedUntilUtcUnixMs;
                    hero.FatiguedUntilUtcUnixMs = 0;
                }
            OnPerkTriggered(new(GetType(), healed));
        });
}
