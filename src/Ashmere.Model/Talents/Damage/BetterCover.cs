namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;

/// <summary>The payload is the power level of the companions' covers. Strong ones look it.</summary>
public sealed class BetterCover : PerkTalent
{
    private const int BestVisual = 3;

    public override float GetPerkTalentDisplayValue(Perk perk, int level, Ged ged) =>
        (float)(PowerCurveHelpers.GetStat(GetPower(perk, level), ged) * ged.Get<Cover>("PlayerCover").HealthMultiplier);

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnCreateCompanionCover.Subscribe(this, cover =>
        {
            var interval = cover.Ged.GetConfig<int>("Perk.BetterCover.GraphicsUpgradeInterval");
            var visual = Math.Min(BestVisual, (Level - 1) / interval + 1);
            cover.CoverVisualId = visual.ToString(CultureInfo.InvariantCulture);
            cover.HealthPowerLevel = (int)GetPayload();
        });
}
