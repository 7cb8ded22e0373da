namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>The payload is a strength: as much as a throwable has at first adds nothing, twice as much doubles it.</summary>
public sealed class GrenadeDamage : PerkTalent
{
    public override float GetPerkTalentDisplayValue(Perk perk, int level, Ged ged)
    {
        var (throwable, rarity) = GetThrowable(ged);
        var payload = ged.Talent!.Find(row => row.Id == perk.AffectsValue)!.Payload;
        return (float)(DamageHelpers.GetThrowableBaseDamage(throwable.Id, 1, rarity, ged)
            * GetBonus(payload * GetPower(perk, level), rarity, ged));
    }

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnGrenadeDamage.Subscribe(
            this, blast => blast.AddDamage(GetBonus(GetPayload(), GetThrowable(blast.Ged).Rarity, blast.Ged)));

    /// <summary>The first one stands for all.</summary>
    private static (Throwable Throwable, ItemRarity Rarity) GetThrowable(Ged ged)
    {
        var throwable = ged.Throwable![0];
        return (throwable, ged.Get<Item>(throwable.Id).Rarity);
    }

    private static FixedPoint GetBonus(FixedPoint strength, ItemRarity rarity, Ged ged) =>
        strength / PowerCurveHelpers.GetStat(1, rarity, ged) - 1;
}
