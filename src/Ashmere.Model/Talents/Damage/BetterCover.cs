namespace Ashmere.Model;

using Ashmere.Model.Content;
using System.Globalization;

/// <summary>The payload is the power level of the companions' covers. Strong ones look it.</summary>
public sealed class BetterCover : PerkTalent
{
    private const int c_bestVisual = 3;

    public override float GetPerkTalentDisplayValue(Perk perk, int level, Ged ged) =>
        (float)(PowerCurveHelpers.GetStat(GetPower(perk, level), ged) * ged.Get<Cover>("PlayerCover").HealthMultiplier);

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnCreateCompanionCover.Subscribe(this, cover =>
        {
            var interval = cover.Ged.GetConfig<int>("Perk.BetterCover.GraphicsUpgradeInterval");
            var visual = Math.Min(c_bestVisual, (Level - 1) / interval + 1);
            cover.CoverVisualId = visual.ToString(CultureInfo.InvariantCulture);
            cover.HealthPowerLevel = (int)GetPayload();
        });
}
