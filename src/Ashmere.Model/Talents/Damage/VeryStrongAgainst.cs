/*
 * Listens to shots and hero attacks at rotlings and compares the target's type with the modifiers
 * of the weapon and of the attacking hero. Each modifier that matches adds the payload as a part
 * of the base damage, so two matches add it twice.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>Hurts those more whom the weapon or the hero is strong against.</summary>
public sealed class VeryStrongAgainst : Talent
{
    private static readonly List<Weapon_RotlingModifier> s_none = [];
    private static readonly List<Hero_RotlingModifier> s_noneOfHeroes = [];

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.AtRotlings, hit =>
        {
            if (!hit.Suits(this))
                return;
            // The cast holds because Hits.AtRotlings brings only events whose target is a
            // RotlingModel.
            var type = ((RotlingModel)hit.Target!).RotlingType;
            foreach (var modifier in hit.Weapon?.RotlingModifier ?? s_none)
                Add(modifier.RotlingType, modifier.DamageMultiplier);
            foreach (var modifier in hit.Attacker?.RotlingModifier ?? s_noneOfHeroes)
                Add(modifier.RotlingType, modifier.DamageMultiplier);

            void Add(RotlingType strongAgainst, FixedPoint multiplier)
            {
                // The multiplier only decides whether there is a strength: 1 is none, while 1.2
                // and 3 both add the same payload.
                if (strongAgainst != type || multiplier <= 1)
                    return;
                hit.Damage.AddDamage(GetPayload());
                ShowNotification(hit);
            }
        });
}
