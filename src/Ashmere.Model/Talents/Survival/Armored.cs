/*
 * Adds the power that PerkArmored has at this perk's level to the last stand's EndTime, when the
 * last stand is set up.
 */
namespace Ashmere.Model;

/// <summary>The last stand goes on longer.</summary>
public sealed class Armored : PerkTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnArmorInit.Subscribe(
            this, lastStand => lastStand.EndTime += PerkHelpers.GetPower("PerkArmored", Level, lastStand.Ged));
}
