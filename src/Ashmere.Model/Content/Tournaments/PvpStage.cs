namespace Ashmere.Model.Content;

/// <summary>What leagues and tiers of the PvP mode have in common; carried for tools, no rule reads it.</summary>
public abstract class PvpStage : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The league the row belongs to.</summary>
    public string LeagueId { get; set; } = null!;

    public int Tier { get; set; }

    public int TrophyRequirement { get; set; }

    /// <summary>The promotion reward is given once.</summary>
    public bool SingleTimeReward { get; set; }

    /// <summary>Trophies are reset at the end of a season.</summary>
    public bool SeasonResetEnabled { get; set; }

    /// <summary>The trophies after a reset.</summary>
    public int SeasonResetTrophies { get; set; }

    /// <summary>The promotion reward gacha.</summary>
    public string PromotionGacha { get; set; } = null!;

    /// <summary>The season-end reward gacha.</summary>
    public string SeasonEndGacha { get; set; } = null!;

    /// <summary>The battle reward gacha.</summary>
    public string BattleGacha { get; set; } = null!;

    /// <summary>The first price of rerolling the opponent.</summary>
    public int RerollBasePrice { get; set; }

    /// <summary>The rise of that price per reroll.</summary>
    public int RerollPriceIncrement { get; set; }

    /// <summary>The fewest trophies a victory gives.</summary>
    public int MinTrophiesFromVictory { get; set; }

    /// <summary>The most trophies a victory gives.</summary>
    public int MaxTrophiesFromVictory { get; set; }

    /// <summary>The percentage of trophies a defeat costs.</summary>
    public int DefeatTrophiesPercentage { get; set; }

    /// <summary>The low end of the first opponent trophy range.</summary>
    public int OpponentTrophyRange1Low { get; set; }

    public int OpponentTrophyRange1High { get; set; }

    /// <summary>The low end of the second range.</summary>
    public int OpponentTrophyRange2Low { get; set; }

    public int OpponentTrophyRange2High { get; set; }

    /// <summary>The low end of the fallback range.</summary>
    public int OpponentTrophyRangeFallbackLow { get; set; }

    public int OpponentTrophyRangeFallbackHigh { get; set; }
}
