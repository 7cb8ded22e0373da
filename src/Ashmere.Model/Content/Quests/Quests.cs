namespace Ashmere.Model.Content;

/// <summary>One repeatable quest of the quests screen.</summary>
public sealed class Quests : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// The pool the quest belongs to; "Default" marks the fallback pool; recorded as "quest_tag" in the analytics of a
    /// reward claim.
    /// </summary>
    public string Tag { get; set; } = null!;

    /// <summary>The slot kind the quest can fill.</summary>
    public string QuestType { get; set; } = null!;

    /// <summary>The progress event the quest counts.</summary>
    public string QuestHook { get; set; } = null!;

    /// <summary>How many events complete the quest (the target).</summary>
    public int Count { get; set; }

    /// <summary>The least value of the event's measure that counts (for "WinBattle" the mission level).</summary>
    public int Threshold { get; set; }

    /// <summary>Tags the card used must fit.</summary>
    public string CardTag { get; set; } = null!;

    /// <summary>Tags the enemy must fit.</summary>
    public string EnemyTag { get; set; } = null!;

    /// <summary>Tags the mission subtype must fit.</summary>
    public string MissionTag { get; set; } = null!;

    /// <summary>Tags the building must fit.</summary>
    public string BuildingTag { get; set; } = null!;

    /// <summary>The Name of the reward gacha, given at level 1.</summary>
    public string GachaPlayerLevelIndependent { get; set; } = null!;

    /// <summary>
    /// The Name of the reward gacha given at the player's level (at least 1); when both gachas are set, this one is
    /// given and the quest rules log an error.
    /// </summary>
    public string GachaPlayerLevelDependent { get; set; } = null!;

    /// <summary>The lowest player level the quest is offered to.</summary>
    public int MinPlayerXPLevel { get; set; }

    /// <summary>The highest player level.</summary>
    public int MaxPlayerXPLevel { get; set; }

    /// <summary>The quest's weight in the weighted random order.</summary>
    public int Weight { get; set; }

    /// <summary>The localisation key of the quest's description.</summary>
    public string LocalizationId { get; set; } = null!;
}
