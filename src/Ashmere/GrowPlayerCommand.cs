namespace Ashmere;

using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.States;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Plays a player up to a level with the game's own rewards and upgrades, so that scripts and tests meet somebody who
/// could exist. It never travels: only a game without a backend takes it.
/// </summary>
internal sealed class GrowPlayerCommand : ModelCommand
{
    internal static IEnumerable<string> Checkpoints =>
        typeof(Checkpoint).GetFields().Where(name => name.IsLiteral).Select(name => (string)name.GetRawConstantValue()!);

    internal PlayerModel? Player { get; init; }

    internal int Level { get; init; }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player!;
        var ged = context.GetGed();
        if (Level < player.Level || Level > ged.GetConfig<int>("PlayerLevelCap"))
            throw new InvalidOperationException($"A player of level {player.Level} can't grow to level {Level}.");

        foreach (var lesson in Lessons())
            player.Checkpoints.SetPassed(lesson, context.Time);
        new AcceptTermsOfServiceCommand(player).Execute(context);
        new AcceptPrivacyPolicyCommand(player).Execute(context);

        var random = new RandomModel(Level);
        while (player.Level < Level)
        {
            List<Gacha> rewards = [.. ged.Where<MissionSubtype>(row => !row.IsFTUEMission)
                .Select(row => ged.FindGacha(row.CompletionGacha, row.MissionType == MissionType.Stash ? 1 : player.Level))
                .OfType<Gacha>()];
            var reward = random.GetRandomElement(rewards, false);
            player.AwardedRewards.Add(
                context.CreateGachaGenerator(player, reward.Name, reward.Level, random.Next(int.MaxValue), GachaSource.EndMission).GetGacha());
            Collect(context);
            player.RefreshLevel(ged, context.Time);
            if (player.Level < Level)
                Upgrade(context, ged);
            ClaimLevels(context);
        }

        // Whoever has such cards has won with them, now and then against somebody stronger.
        var power = PlayerModelHelpers.GetPowerLevel(player, ged) + 2;
        foreach (var won in (ReadOnlySpan<string>)[
            BlackboardModel.LocksEncounterLevelWon, BlackboardModel.LocksInfestedLevelWon, BlackboardModel.LocksRaiderLevelWon,
            BlackboardModel.LocksRaiderBaseLevelWon
        ])
            player.Blackboard.SetCounter(won, Math.Max(power, player.Blackboard.GetCounter(won, 0)));
        player.CurrentCompanionId = player.GetBestCardId(ged, out _, ItemType.Hero);
        player.CurrentWeaponId = player.GetBestCardId(ged, out _, ItemType.Weapon);
    }

    /// <summary>
    /// Nobody gets far without them, and they would stand in the way of a script that doesn't want them. Only those of joining a
    /// guild, of quests and of passes say that he has had some, which keeps them open.
    /// </summary>
    private static IEnumerable<string> Lessons() => BuildConfiguration.Active.DisableTutorialUntilLocation ? []
        : !BuildConfiguration.Active.DisableContextualTutorial
        ? [Checkpoint.RealWorldAccessed, Checkpoint.MapMarkersFirstTimeReveal, Checkpoint.ShopTutorialCompleted, Checkpoint.TutorialIntroCompleted]
        : Checkpoints.Where(lesson => lesson is not (Checkpoint.GuildJoinTutorialCompleted or Checkpoint.QuestsBegun or Checkpoint.BattlePassBegun));

    private void Collect(ModelCommandContext context)
    {
        while (Player!.AwardedRewards.Count > 0)
            new CollectRewardCommand(Player, 0, isIAP: false).Execute(context);
    }

    private void ClaimLevels(ModelCommandContext context)
    {
        for (var level = 2; level <= Player!.Level; level++)
        {
            if (Player.Checkpoints.IsPassed(Checkpoint.PlayerLevel(level)))
                continue;
            new ClaimLevelUpCommand(Player, level).Execute(context);
            new ClaimLevelUpRewardCommand(Player, level).Execute(context);
        }

        Collect(context);
    }

    /// <summary>One card at a time, because each brings experience.</summary>
    private void Upgrade(ModelCommandContext context, Ged ged)
    {
        if (UpgradeItemHelpers.FindStrongest(ged, Player!) is { } card)
            new UpgradeItemCommand(Player!, card.Id).Execute(context);
    }
}
