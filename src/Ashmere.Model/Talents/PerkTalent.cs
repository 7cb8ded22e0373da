namespace Ashmere.Model;

/// <summary>A talent that the player has by a perk.</summary>
public class PerkTalent : TalentBase
{
    /// <summary>The perk's level.</summary>
    public int Level;

    public void InitPerk(
        Content.Talent definition,
        int level,
        int chancePercentageStackAmount,
        int secondaryChancePercentageStackAmount,
        int durationStackAmount,
        int payloadStackAmount)
    {
        Level = level;
        Init(
            definition,
            TalentType.Perk,
            chancePercentageStackAmount,
            secondaryChancePercentageStackAmount,
            durationStackAmount,
            payloadStackAmount);
    }
}
