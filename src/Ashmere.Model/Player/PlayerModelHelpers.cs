namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>What commands, talents and screens ask about a player.</summary>
public static partial class PlayerModelHelpers
{
    public const string FarhavenMap = "FarhavenMap";
    private const string FreeRoamFuel = "FreeRoamFuel";

    /// <summary>The stack with that id, or null.</summary>
    public static ItemModel? GetItem(this PlayerModel player, string? id)
    {
        foreach (var item in player.Inventory)
            if (item.Id == id)
                return item;
        return null;
    }

    public static int GetItemAmount(this PlayerModel player, string? id) => player.GetItem(id)?.Amount ?? 0;

    public static HashSet<string> GetItemIds(this PlayerModel player, bool includeItemsWithZeroAmount) =>
    [
        .. player.Inventory.Where(item => includeItemsWithZeroAmount || item.Amount != 0).Select(item => item.Id),
    ];

    /// <summary>The record of that hero, or null.</summary>
    public static HeroModel? GetHero(this PlayerModel player, string? id) => player.Heroes.Find(hero => hero.Id == id);

    public static ItemModel? GetCurrentWeaponItem(this PlayerModel player) => player.GetItem(player.CurrentWeaponId);

    public static ItemModel? GetCurrentThrowableItem(this PlayerModel player) => player.GetItem(player.CurrentThrowableId);

    public static ItemModel? GetCurrentCompanionItem(this PlayerModel player) => player.GetItem(player.CurrentCompanionId);

    /// <summary>What heals heroes; null when the player never had any.</summary>
    public static ItemModel? GetFood(this PlayerModel player, Ged ged) => player.Inventory.Find(stack => ged.Find<Item>(stack.Id)?.Type == ItemType.Food);

    /// <summary>The preferred id if the player has a stack of it, otherwise the other one.</summary>
    public static string GetItemIdIfAvailable(this PlayerModel player, string? preferredItemId, string? fallbackItemId) =>
        !string.IsNullOrEmpty(preferredItemId) && player.GetItem(preferredItemId) != null ? preferredItemId
        : fallbackItemId ?? throw new ArgumentException("fallbackItemId can't be null");

    /// <summary>The stacks whose items have one of the given types, one of the given rarities and so on.</summary>
    /// <param name="parameters">Values of <see cref="ItemType"/>, <see cref="ItemRarity"/>, <see cref="ItemCategory"/>.</param>
    public static List<ItemModel> FilterItemsWith(this PlayerModel player, Ged ged, params object?[] parameters)
    {
        foreach (var parameter in parameters)
            if (parameter is not (ItemType or ItemRarity or ItemCategory))
                throw parameter == null ? new InvalidOperationException("Null parameter is not allowed")
                    : new NotImplementedException($"Type {parameter.GetType().Name} isn't supported");

        ItemType[] types = [.. parameters.OfType<ItemType>()];
        ItemRarity[] rarities = [.. parameters.OfType<ItemRarity>()];
        ItemCategory[] categories = [.. parameters.OfType<ItemCategory>()];
        return player.Inventory.FindAll(stack =>
            ged.Find<Item>(stack.Id) is { } item
            && (types.Length == 0 || types.Contains(item.Type))
            && (rarities.Length == 0 || rarities.Contains(item.Rarity))
            && (categories.Length == 0 || categories.Contains(item.Category)));
    }

    public static bool HasNameChangingToken(this PlayerModel player) =>
        player.GetItemAmount(CurrencyHelpers.ChangeNameToken) > 0;

    public static int GetFarhavenMapCount(this PlayerModel player) => player.GetItemAmount(FarhavenMap);

    public static bool HasFarhavenMaps(this PlayerModel player) => player.GetFarhavenMapCount() > 0;

    public static void ConsumeFarhavenMap(this PlayerModel player) =>
        player.ConsumeItem(new ItemModel { Id = FarhavenMap, Amount = 1 });

    public static void AddFarhavenMaps(
        this PlayerModel player, int amount, Ged ged, IAnalyticsManager analytics, long time, IModelManager modelManager) =>
        player.AddItem(
            modelManager,
            new ItemModel { Id = FarhavenMap, Amount = amount },
            ged,
            analytics,
            time,
            ItemAdditionFlags.UseSoftAndHardCaps,
            null,
            0);

    public static int GetFreeRoamCount(this PlayerModel player) => player.GetItemAmount(FreeRoamFuel);

    public static void ConsumeFreeRoamFuel(this PlayerModel player) =>
        player.ConsumeItem(new ItemModel { Id = FreeRoamFuel, Amount = 1 });

    public static int GetCurrentRescueeCount(this PlayerModel player) => player.GetItemAmount(CurrencyHelpers.Rescuee);

    /// <summary>How many survivors the player can have.</summary>
    public static int GetTotalRescueeCount(this PlayerModel player, Ged ged) =>
        player.GetItemCap(CurrencyHelpers.Rescuee, ged, GachaSource.None, false);

    public static bool IsRescueeCapReached(this PlayerModel player, Ged ged) =>
        player.GetCurrentRescueeCount() >= player.GetTotalRescueeCount(ged);

    /// <summary>Plans that cost nothing, but wait until nobody else can come along.</summary>
    public static int GetFreePlanCount(this PlayerModel player, string safehouseId) =>
        player.GetItemAmount(CurrencyHelpers.GetTutorialSafehouseIdForSafehouseId(safehouseId));

    /// <summary>Milliseconds.</summary>
    public static long GetSubscriptionTimeLeft(this PlayerModel player, string itemId, long now) =>
        player.ProductSubscriptions.Find(subscription => subscription.Id == itemId) is { } subscription
            ? Math.Max(0, subscription.ExpirationDate - now) : 0;

    /// <summary>Milliseconds.</summary>
    public static long GetTimeUntilTolvarsBikeReward(this PlayerModel player, long now, Ged ged)
    {
        var delay = ged.GetConfig<int>("TolvarsBike.RewardDelayInMinutes") * TimeSpan.MillisecondsPerMinute;
        return Math.Max(0, player.ClaimTolvarsBikeRewardTimestamp + delay - now);
    }

    public static bool CanClaimTolvarsBikeReward(this PlayerModel player, long now, Ged ged) =>
        player.GetTimeUntilTolvarsBikeReward(now, ged) == 0;

    public static int GetNextXPMilestone(this PlayerModel player, Ged ged) => GetNextXPMilestone(player.Level, ged);

    /// <summary>The experience that ends the level; 0 at the last one.</summary>
    public static int GetNextXPMilestone(int level, Ged ged) =>
        level == ged.GetConfig<int>("PlayerLevelCap") ? 0
        : ged.Find<PlayerLevel>(level.ToString(CultureInfo.InvariantCulture))?.XPToNextLevel ?? 0;

    /// <summary>After the first steps, missions come back sooner.</summary>
    public static long GetEasierRespawnTime(this PlayerModel player, Ged ged, long respawnMilliseconds)
    {
        if (!player.Checkpoints.IsPassed(Checkpoint.RealWorldAccessed)
            && !player.Checkpoints.IsPassed(Checkpoint.TutorialIntroCompleted))
            return respawnMilliseconds;
        var level = ged.GetPlayerLevel(player.Level);
        return (long)((float)respawnMilliseconds * (float)level.MaxMissionCooldownPercentage);
    }

    /// <summary>Counts the won missions around a place that a map item would bring back, and adds them to the list.</summary>
    public static int GetResetableMissionsInCooldown(
        this PlayerModel player, Ged ged, GeoCoordinates location, long time, List<MissionModel>? missionsToBeReseted)
    {
        var count = 0;
        var distance = ged.GetConfig<int>("FarhavenMap.ResetDistance");
        foreach (var mission in player.VisitedMissions.Values)
            if (ged.Get<MissionPlacement>(mission.Type.ToString()).FarhavenMapResetable
                && location.DistanceTo(new GeoCoordinates((double)mission.Longitude, (double)mission.Latitude)) <= distance
                && !mission.IsExpired(time)
                && mission.IsCompleted())
            {
                count++;
                missionsToBeReseted?.Add(mission);
            }
        return count;
    }

    /// <summary>The seconds by which one of the player's perks lengthens what the key names.</summary>
    public static int GetDurationIncrease(this PlayerModel player, string key, Ged ged)
    {
        foreach (var item in ged.Item ?? [])
            if (item.Type == ItemType.Perk
                && player.GetItem(item.Id) is { } stack
                && ged.Find<Perk>(item.Id) is { PerkType: "Duration" } perk
                && perk.AffectsValue == key)
                return PerkHelpers.GetPower(perk.Id, stack.Level, ged);
        return 0;
    }

    /// <summary>Called when a mission starts: what quests gain from now on is shown after it.</summary>
    public static void ResetQuestProgressDelta(this PlayerModel player)
    {
        foreach (var category in player.QuestsModel.QuestsCategoryToQuestsProgressMap.Values)
            foreach (var quest in category.QuestsProgress)
                quest.LastProgressChange = 0;
    }
}
