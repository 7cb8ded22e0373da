namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class ExplodingBarrelDamage : PerkTalent
{
    private const string ExplodingBarrelDamagePerkName = "PerkExplodingBarrelDamage";

    public override float GetPerkTalentDisplayValue(Perk perk, int level, Ged ged)
    {
        var payload = ged.Talent!.Find(row => row.Id == perk.AffectsValue)!.Payload;
        return (float)(DamageHelpers.GetDestructibleBaseDamage("ExplodingBarrel", 1, ItemRarity.Common, ged)
            * GetBonus(payload * GetPower(perk, level), ged));
    }

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnExplodingBarrelDamage.Subscribe(this, blast => blast.AddDamage(GetBonus(
            ExplodingBarrelArea.GetBarrelPower(ExplodingBarrelDamagePerkName, blast.MissionLevel, blast.Ged), blast.Ged)));

    private static FixedPoint GetBonus(FixedPoint strength, Ged ged) => strength / PowerCurveHelpers.GetStat(1, ged) - 1;
}
