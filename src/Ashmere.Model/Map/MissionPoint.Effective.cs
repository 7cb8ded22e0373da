namespace Ashmere.Model.Map;

using Ashmere.Model.Content;

// A mission that the player has begun stays as it was, whatever the point offers to others by now.
public sealed partial class MissionPoint
{
    public MissionSubtype GetEffectiveMissionSubtype(Ged ged, PlayerModel player, long utcNow)
    {
        if (IsStoryline)
            return ged.Get<MissionSubtype>(StorylineSubtypeId);
        if (!string.IsNullOrEmpty(OverrideSubtypeId))
            return ged.Get<MissionSubtype>(OverrideSubtypeId);
        return GetVisited(player, utcNow) is { MissionSubtypeId: { Length: > 0 } id }
            ? ged.Get<MissionSubtype>(id) : MissionSubtype;
    }

    public MissionFlavor? GetEffectiveMissionFlavor(Ged ged, PlayerModel player, long utcNow)
    {
        if (!string.IsNullOrEmpty(OverrideFlavorId))
            return ged.Get<MissionFlavor>(OverrideFlavorId);
        return GetVisited(player, utcNow) is { FlavorId: { Length: > 0 } id } ? ged.Get<MissionFlavor>(id) : Flavor;
    }

    public HumanEnemyMissionLayout? GetEffectiveHumanEnemyLayout(Ged ged, PlayerModel player, long utcNow) =>
        GetVisited(player, utcNow) is { LayoutId: { Length: > 0 } id }
            ? ged.Find<HumanEnemyMissionLayout>(id) : HumanEnemyLayout;

    /// <summary>What waits there.</summary>
    public (MissionSubtype, MissionFlavor?, HumanEnemyMissionLayout?) GetOffer(Ged ged, PlayerModel player, long utcNow) =>
        (GetEffectiveMissionSubtype(ged, player, utcNow), GetEffectiveMissionFlavor(ged, player, utcNow), GetEffectiveHumanEnemyLayout(ged, player, utcNow));

    /// <summary>Whether the same mission waits there: its time isn't over, and no other one has taken its place.</summary>
    public bool StillOffers((MissionSubtype, MissionFlavor?, HumanEnemyMissionLayout?) offer, Ged ged, PlayerModel player, long utcNow) =>
        IsRevealed() && !HasRunOut(ged, player, utcNow) && GetOffer(ged, player, utcNow) == offer;

    public int GetEffectiveStartMissionLevel(PlayerModel player, long utcNow) =>
        GetVisited(player, utcNow)?.StartLevel ?? Level;

    public int GetEffectiveCurrentMissionLevel(PlayerModel player, long utcNow) =>
        GetVisited(player, utcNow)?.CurrentLevel ?? Level;

    /// <summary>What kind of mission a mission of the storyline is.</summary>
    public MissionType GetEffectiveUnwrappedMissionType(Ged ged, PlayerModel player, long utcNow) =>
        IsStoryline ? GetEffectiveMissionSubtype(ged, player, utcNow).MissionType : Type;

    public bool IsEventMission(Ged ged, PlayerModel player, long utcNow) =>
        !string.IsNullOrEmpty(GetEffectiveMissionSubtype(ged, player, utcNow).EventID);

    /// <summary>Negative when the mission's event is over.</summary>
    public TimeSpan GetEventTimeLeft(Ged ged, PlayerModel player, long utcNow) =>
        MissionModelHelpers.GetSubtypeEventTimeLeft(GetEffectiveMissionSubtype(ged, player, utcNow), ged, utcNow);

    /// <summary>Its day or its event is over.</summary>
    public bool HasRunOut(Ged ged, PlayerModel player, long utcNow) =>
        (Dynamic && GetDynamicTimeLeft(utcNow) < TimeSpan.Zero)
        || (IsRevealed() && IsEventMission(ged, player, utcNow) && GetEventTimeLeft(ged, player, utcNow) < TimeSpan.Zero);

    public bool IsFTUEMission(Ged ged) =>
        MissionSubtype.IsFTUEMission
        || (!string.IsNullOrEmpty(OverrideSubtypeId) && ged.Get<MissionSubtype>(OverrideSubtypeId).IsFTUEMission);

    public bool IsLocked(PlayerModel player, long utcNow) => GetLockType(player, utcNow) != LockType.Unlocked;

    /// <summary>The first thing that keeps the player from this mission.</summary>
    public LockType GetLockType(PlayerModel player, long utcNow)
    {
        if (!FeatureUnlock.IsEnabled(player, Ged.Instance, MissionSubtype.PlayRequirement))
            return LockType.FeatureLocked;
        if (GetRequiredCardsLockType(player) is not LockType.Unlocked and var cardLock)
            return cardLock;

        return Type switch
        {
            MissionType.InfestedSite => WithoutVictories(
                BlackboardModel.LocksInfestedLevelWon, LockType.TooLowInfestationBattleLevelWon),
            MissionType.Encounter => WithoutVictories(
                BlackboardModel.LocksEncounterLevelWon, LockType.TooLowEncounterBattleLevelWon),
            MissionType.HumanRaiders => WithoutVictories(
                BlackboardModel.LocksRaiderLevelWon, LockType.TooLowRaiderBattleLevelWon),
            MissionType.RaiderBase => WithoutVictories(
                BlackboardModel.LocksRaiderBaseLevelWon, LockType.TooLowRaiderBaseBattleLevelWon),
            MissionType.Storyline when player.StorylineProgress?.IsMissionLocked(StorylineMissionUid) != false =>
                LockType.StorylineLock,
            _ => LockType.Unlocked,
        };

        // The level after the highest one won is open.
        LockType WithoutVictories(string levelWonKey, LockType type) =>
            player.Blackboard.GetCounter(levelWonKey, 0) + 1 < GetEffectiveStartMissionLevel(player, utcNow)
                ? type : LockType.Unlocked;
    }

    public bool HasRequiredCards(PlayerModel player) => GetRequiredCardsLockType(player) == LockType.Unlocked;

    /// <summary>Some missions ask for a hero and a weapon of a rarity, though not to take them along.</summary>
    public LockType GetRequiredCardsLockType(PlayerModel player)
    {
        var rarity = MissionSubtype.CardRarityRequirement;
        if (rarity is < ItemRarity.Rare or > ItemRarity.Legendary)
            return LockType.Unlocked;
        if (!Has(ItemType.Hero))
            return LockType.MissingRareHero + (rarity - ItemRarity.Rare);
        return Has(ItemType.Weapon) ? LockType.Unlocked : LockType.MissingRareGun + (rarity - ItemRarity.Rare);

        bool Has(ItemType type) => player.Inventory.Exists(
            item => Ged.Instance.Find<Item>(item.Id) is { } row && row.Type == type && row.Rarity >= rarity);
    }

    private MissionModel? GetVisited(PlayerModel player, long utcNow) =>
        player.GetValidMissionModel(MissionKey, utcNow, DerivedType);
}
