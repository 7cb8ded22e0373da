namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>Named numbers that commands keep: statistics, difficulty, things done once.</summary>
public sealed class BlackboardModel
{
    public const string CounterRescueesDropped = "Counter.RescueesDropped";
    public const string CounterSafehousesBuilt = "Counter.SafehousesBuilt";
    public const string CounterCombatsCompleted = "Counter.CombatsCompleted";
    public const string CounterARCombatsCompleted = "Counter.ARCombatsCompleted";
    public const string CounterBaitsBuilt = "Counter.BaitsBuilt";
    public const string CounterRallyFlagsBuilt = "Counter.RallyFlagsBuilt";
    public const string CounterRotlingsKilled = "Counter.RotlingsKilled";
    public const string CounterHumansKilled = "Counter.HumansKilled";
    public const string CounterShotsFired = "Counter.ShotsFired";
    public const string CounterMissionPlayed = "Counter.MissionPlayed";
    public const string CounterStashCollected = "Counter.StashCollected";
    public const string CounterCardsCollected = "Counter.CardsCollected";
    public const string CounterSurvivorsRescued = "Counter.SurvivorsRescued";

    /// <summary>Followed by an item id.</summary>
    public const string CounterCardUsed = "Counter.Used.";

    public const string HighscorePvpTrophies = "Highscore.PvpTrophies";
    public const string EncounterLevelReduction = "EncounterLevelReduction";
    public const string RaiderLevelReduction = "RaiderLevelReduction";
    public const string RaiderBaseLevelReduction = "RaiderBaseLevelReduction";
    public const string InfestedLevelReduction = "InfestedLevelReduction";
    public const string LocksEncounterLevelWon = "Locks.EncounterLevelWon";
    public const string LocksRaiderLevelWon = "Locks.RaiderLevelWon";
    public const string LocksRaiderBaseLevelWon = "Locks.RaiderBaseLevelWon";
    public const string LocksInfestedLevelWon = "Locks.InfestedLevelWon";
    public const string CounterPvpMatchesWon = "Counter.PvpMatchesWon";
    public const string CounterPvpMatchesLost = "Counter.PvpMatchesLost";
    public const string CounterPvpMatchesPlayed = "Counter.PvpMatchesPlayed";
    public const string CounterAccountLinkRewardsClaimed = "Counter.AccountLinkRewardsClaimed";
    public const string ToggleEnableForcedGuildAttempt = "Toggle.EnableForcedGuildAttempt";
    public const string CounterGuildsForcedUponPlayer = "Counter.GuildsForcedUponPlayer";
    public const string HasJoinGuildRewardCollectAvailable = "Toggle.HasJoinGuildRewardCollectAvailable";
    public const string TogglePvpEarlyAccess = "PvpEarlyAccess";
    public const string ToggleHasPlayerEverChangedNames = "Toggle.HasPlayerEverChangedNames";

    /// <summary>Counters, and toggles as 0 and 1.</summary>
    public OrderedDictionary<string, int> CounterValues = [];

    /// <summary>Absent in old saves.</summary>
    public OrderedDictionary<string, FixedPoint>? FixedPointValues = [];

    public int GetCounter(string key, int defaultValue) => CounterValues.GetValueOrDefault(key, defaultValue);

    public int GetCounter(string key, string parameter, int defaultValue) => GetCounter(key + parameter, defaultValue);

    public void SetCounter(string key, int value) => CounterValues[key] = value;

    public void IncreaseCounter(string key, int amount) => SetCounter(key, GetCounter(key, 0) + amount);

    public void IncreaseCounter(string key, string parameter, int amount) => IncreaseCounter(key + parameter, amount);

    public bool HasCounter(string key) => CounterValues.ContainsKey(key);

    public void SetToggle(string key, bool value) => SetCounter(key, value ? 1 : 0);

    public bool GetToggle(string key) => GetCounter(key, 0) != 0;

    public FixedPoint GetFixedPointValue(string key, FixedPoint defaultValue) =>
        FixedPointValues?.GetValueOrDefault(key, defaultValue) ?? defaultValue;

    public void SetFixedPointValue(string key, FixedPoint value) => (FixedPointValues ??= [])[key] = value;

    public void IncreaseFixedPointValue(string key, FixedPoint value) =>
        SetFixedPointValue(key, GetFixedPointValue(key, 0) + value);
}
