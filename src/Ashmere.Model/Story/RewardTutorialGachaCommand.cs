namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Gives the extra reward of the running tutorial chapter, once for each chapter.</summary>
public sealed class RewardTutorialGachaCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int Level;
    public bool AllowOverflow;

    public RewardTutorialGachaCommand() { }

    public RewardTutorialGachaCommand(PlayerModel player, int level, bool allowOverflow)
    {
        Player = new ModelRef<PlayerModel>(player);
        Level = level;
        AllowOverflow = allowOverflow;
    }

    public static bool IsClaimed(PlayerModel player, string? chapterId) => player.Blackboard.GetCounter(GetCounter(chapterId), 0) >= 1;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var chapterId = player.StoryProgress.ChapterId;
        if (!player.StoryProgress.HasOngoingTutorial())
            throw new InvalidOperationException(
                "Player is not in any tutorial chapter but tried to call RewardTutorialGachaCommand");
        if (player.Checkpoints.IsPassed(Checkpoint.TutorialIntroCompleted))
            throw new InvalidOperationException(
                "Player is past the TutorialIntroCompleted checkpoint but tried to call RewardTutorialGachaCommand");
        if (IsClaimed(player, chapterId))
            throw new InvalidOperationException(
                $"Player has claimed {chapterId} tutorial gacha already but tried to call RewardTutorialGachaCommand again");

        var ged = context.GetGed();
        var gachaName = ged.GetFTUEConfig<string>($"FTUE.{chapterId}_ExtraGacha");
        var reward = context.CreateGachaGenerator(player, gachaName, Level, 1, GachaSource.RewardTutorial).GetGacha();
        if (reward.IsEmpty())
            return; // It can still be claimed once there is one.
        player.Blackboard.IncreaseCounter(GetCounter(chapterId), 1);
        reward.AllowOverflow = AllowOverflow;
        player.AwardedRewards.Add(reward);
        UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), Player, context);
    }

    private static string GetCounter(string? chapterId) => $"Counter. {chapterId}TutorialGachaClaimed";
}
