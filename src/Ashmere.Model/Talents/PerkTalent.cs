namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>A talent that the player has by a perk.</summary>
public abstract class PerkTalent : TalentBase
{
    /// <summary>The perk's level.</summary>
    public int Level;

    public event PerkEffectEventHandler? PerkTriggered;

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

    /// <summary>What the item screens say that the perk is worth at a level.</summary>
    public virtual float GetPerkTalentDisplayValue(Perk perk, int level, Ged ged) => GetPower(perk, level);

    protected static int GetPower(Perk perk, int level) => perk.Stat.First(stat => stat.Level == level).Power;

    protected void OnPerkTriggered(TalentInvokeInfo info) => PerkTriggered?.Invoke(Definition.Id, info);
}
