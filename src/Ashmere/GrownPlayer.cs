namespace Ashmere;

using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.States;
using Korvane.Sdk.ModelFramework;

/// <summary>Puts a player of a chosen level into a game that runs without a backend.</summary>
internal static class GrownPlayer
{
    public static bool IsPlaying => Session is { PlayerInfoController: not null, Player.Info: not null };

    /// <summary>Lets the player of the running game grow, and starts it anew for him. Over as soon as it does.</summary>
    public static IEnumerator Grow(int level)
    {
        yield return UntilPlaying();
        var session = Session!;
        session.Pipeline.ExecuteCommand(new GrowPlayerCommand { Player = session.Player, Level = level });
        // The first hour asks everybody who he is. Whoever wasn't asked would look like one of his heroes.
        var face = Ged.Instance.GetFTUEConfig<string>("FTUE.AvatarSelectionPriorityId");
        session.PlayerInfoController!.UpdatePlayerInfo(null, face, null, face, level);
        StateManager.Instance.ApplyStateTransition("restartGame");
        while (Session is var next && (next == null || next == session))
            yield return null;
    }

    /// <summary>The player knows what the lessons say whose checkpoints begin with these names.</summary>
    public static IEnumerator Teach(string[] lessons)
    {
        yield return UntilPlaying();
        foreach (var checkpoint in GrowPlayerCommand.Checkpoints.Where(checkpoint => Array.Exists(lessons, checkpoint.StartsWith)))
            Session!.Pipeline.ExecuteCommand(new CompleteStoryCheckpointCommand(Session.Player!, checkpoint));
    }

    /// <summary>False where there is no player yet, or no such item.</summary>
    public static bool Give(string itemId, int amount, int level)
    {
        if (Session is not { Player: { } player, Pipeline: var pipeline } || Ged.Instance.Find<Item>(itemId) == null)
            return false;
        pipeline.ExecuteCommand(new GiveItemCommand { Player = player, ItemId = itemId, Amount = amount, Level = level });
        return true;
    }

    /// <summary>Which quests a day brings is a matter of luck: makes them these.</summary>
    public static bool Ask(string[] questIds)
    {
        var categories = Session?.Player?.QuestsModel?.QuestsCategoryToQuestsProgressMap;
        if (categories?.GetValueOrDefault("Daily") is not { } day || day.QuestsProgress.Count < questIds.Length
            || !Array.TrueForAll(questIds, id => Ged.Instance.Find<Quests>(id) != null))
            return false;
        var player = Session!.Player!;
        // The big quest is the last of them, too.
        var big = categories.GetValueOrDefault("Evening")?.QuestsProgress.Select(quest => (quest, questIds[^1])) ?? [];
        foreach ((var quest, var id) in day.QuestsProgress.Zip(questIds).Concat(big))
        {
            var row = Ged.Instance.Get<Quests>(id);
            (quest.QuestId, quest.Count, quest.Target, quest.Claimed) = (id, 0, row.Count, false);
            var (rolled, gacha) = (quest.QuestsProgressGachaModel!, ProgressionReward.Choose(row.GachaPlayerLevelDependent, row.GachaPlayerLevelIndependent, player.Level));
            (rolled.PreferredGachaName, rolled.PreferredGachaLevel) = gacha;
            quest.Rewards = ProgressionReward.Preview(Ged.Instance, player, rolled.SeedId!, gacha, rolled.Time, GachaSource.InitQuests);
            quest.MissionIds.Clear();
            quest.CardIds.Clear();
        }

        return true;
    }

    /// <summary>Does what the squares of a guild's board ask for.</summary>
    public static bool Play(int amount)
    {
        if (Session is not { Player: { } player } session)
            return false;
        session.Pipeline.ExecuteCommand(new PlayEveningCommand { Player = new ModelRef<PlayerModel>(player), Amount = amount });
        return true;
    }

    private static IEnumerator UntilPlaying()
    {
        while (!IsPlaying)
            yield return null;
    }

    /// <summary>Null while there is none.</summary>
    public static GlobalState? Session => StateManager.Instance.CurrentState is null or ErrorState or RestartState ? null : StateManager.Instance.GlobalState;
}
