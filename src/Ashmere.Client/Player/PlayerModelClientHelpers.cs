namespace Ashmere.Client.Services;

using Ashmere.States;
using Korvane.Sdk.Audio;

/// <summary>Turns what the player chooses into commands.</summary>
public static class PlayerModelClientHelpers
{
    /// <summary>Milliseconds until the player's own day ends, and with it the wait for his paper maps.</summary>
    public static long GetTimeUntilReset(this FarhavenMapModel _)
    {
        var now = DeviceClock.Source.GetLocalNow().DateTime;
        return (long)(now.Date.AddDays(1) - now).TotalMilliseconds;
    }

    /// <summary>Experience is nothing to somebody whose level is the highest.</summary>
    public static bool HasUseFor(this PlayerModel player, string itemId) => itemId != CurrencyHelpers.XP || player.GetNextXPMilestone(Ged.Instance) > 0;

    public static void ChooseCompanion(PlayerModel player, CommandPipeline pipeline, string companionId)
    {
        Loadout.Keep(ItemType.Hero);
        pipeline.ExecuteCommand(new EquipCompanionCommand(player, companionId));
    }

    public static void ChooseRandomCompanion(PlayerModel player, CommandPipeline pipeline)
    {
        if (GetRandomItemId(player, ItemType.Hero) is { } id)
            pipeline.ExecuteCommand(new EquipCompanionCommand(player, id));
    }

    public static void ChooseWeapon(PlayerModel player, CommandPipeline pipeline, string id)
    {
        Loadout.Keep(ItemType.Weapon);
        pipeline.ExecuteCommand(new EquipWeaponCommand(player, id));
    }

    public static void ChooseRandomWeapon(PlayerModel player, CommandPipeline pipeline)
    {
        if (GetRandomItemId(player, ItemType.Weapon) is { } id)
            pipeline.ExecuteCommand(new EquipWeaponCommand(player, id));
    }

    public static void ChooseRandomThrowable(PlayerModel player, CommandPipeline pipeline)
    {
        if (GetRandomItemId(player, ItemType.Grenade) is { } id)
            pipeline.ExecuteCommand(new EquipThrowableCommand(player, id));
    }

    /// <summary>Goes on to the next kind that the player has.</summary>
    public static void ChooseNextThrowable(PlayerModel player, CommandPipeline pipeline)
    {
        List<string> kinds = [.. Ged.Instance.Where<Item>(row => row.Type == ItemType.Grenade && player.GetItemAmount(row.Id) > 0).Select(row => row.Id)];
        if (kinds.Count > 0)
            pipeline.ExecuteCommand(new EquipThrowableCommand(player, kinds[(kinds.IndexOf(player.CurrentThrowableId ?? "") + 1) % kinds.Count]));
    }

    public static void ChooseHeal(PlayerModel player, CommandPipeline pipeline, string healItemId, string heroId)
    {
        if (player.GetHero(heroId) is not { FatiguedUntilUtcUnixMs: > 0 })
            return;

        pipeline.ExecuteCommand(new HealSingleHeroCommand(player, healItemId, heroId));
        AudioEventManager.Instance.PlayEvent("UI/Heal");
    }

    public static void ChooseTeam(PlayerModel player, CommandPipeline pipeline, IEnumerable<string> heroIds)
    {
        Loadout.KeepTeam();
        pipeline.ExecuteCommand(new SetHeroTeamCommand(player, [.. heroIds]));
    }

    public static void ChooseTeamMember(PlayerModel player, CommandPipeline pipeline, string memberId, int index) =>
        ChooseTeam(player, pipeline, player.AttackTeam.Select((id, place) => place == index ? memberId : id));

    /// <summary>As many different heroes as a team needs, or all that the player has.</summary>
    public static void ChooseRandomTeam(PlayerModel player, CommandPipeline pipeline)
    {
        var heroes = player.FilterItemsWith(Ged.Instance, ItemType.Hero).ToArray();
        Random.Shared.Shuffle(heroes);
        pipeline.ExecuteCommand(new SetHeroTeamCommand(player, [.. heroes.Take(Ged.Instance.GetConfig<int>("RequiredAttackTeamSize")).Select(hero => hero.Id)]));
    }

    public static void CompletePlayerLevelCheckpoints(PlayerModel player, CommandPipeline? pipeline)
    {
        for (ushort level = 2; pipeline != null && level <= player.Level; level++)
        {
            if (!player.Checkpoints.IsPassed(Checkpoint.PlayerLevel(level)))
                pipeline.ExecuteCommand(new ClaimLevelUpCommand(player, level));
        }
    }

    public static void ClaimLevelUpRewards(PlayerModel player, CommandPipeline? pipeline)
    {
        if (pipeline == null)
            return;

        var rewards = player.AwardedRewards.Count;
        for (ushort level = 2; level <= player.Level; level++)
        {
            if (!player.Checkpoints.IsPassed(Checkpoint.PlayerLevelUpGachaReceived(level)))
                pipeline.ExecuteCommand(new ClaimLevelUpRewardCommand(player, level));
        }

        if (player.AwardedRewards.Count == rewards || !BuildConfiguration.Active.MuteNextLevelupGifting)
            return;

        pipeline.ExecuteCommand(new CollectRewardsCommand(player));
        BuildConfiguration.Active.MuteNextLevelupGifting = false;
    }

    /// <summary>Takes this reward, wherever it waits by now: others come and go at any time. Nobody gets one twice.</summary>
    public static void CollectReward(PlayerModel player, CommandPipeline pipeline, GachaModel? reward)
    {
        foreach (var isIAP in (bool[])[false, true])
        {
            var place = (isIAP ? player.UncollectedIAPs : player.AwardedRewards).FindIndex(waiting => waiting == reward);
            if (place < 0)
                continue;
            pipeline.ExecuteCommand(new CollectRewardCommand(player, place, isIAP));
            return;
        }
    }

    /// <summary>The place in the list is 1 divided by the number, and the last one at most: a share of a half chooses the second.</summary>
    /// <param name="random">From 0 to 1.</param>
    public static T? GetRandomItem<T>(IEnumerable<T> collection, float random) => collection.TakeWhile((_, index) => (index + 1) * random <= 1).LastOrDefault();

    private static string? GetRandomItemId(PlayerModel player, ItemType type) =>
        player.FilterItemsWith(Ged.Instance, type) is { Count: > 0 } items ? items[Random.Shared.Next(items.Count)].Id : null;
}
