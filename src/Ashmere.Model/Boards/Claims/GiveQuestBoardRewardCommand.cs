namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class GiveQuestBoardRewardCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string? BoardId;
    public int BoardIndex;
    public int BoardAmount;
    public long BoardStartTime;
    public int TierLevel;
    public string? GachaId;
    public int GachaLevel;

    /// <summary>The tutorial's board gives no cards at random.</summary>
    public bool IsFakeBoard;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var log = context.VexoContext.LoggingService;
        player.QuestBoardStatus.CheckQuestBoardState(BoardId, BoardAmount, BoardStartTime, TierLevel);
        if (player.QuestBoardStatus.HasClaimedQuestBoard(BoardId, BoardIndex, BoardStartTime, TierLevel))
            return;
        player.QuestBoardStatus.SetClaimedQuestBoard(BoardId, BoardIndex, BoardAmount, BoardStartTime, TierLevel, log);
        if (string.IsNullOrEmpty(GachaId) || GachaLevel == 0)
            return;
        var ged = context.GetGed();
        var reward = new GachaGenerator(
            ged, GachaId, GachaLevel, player, (int)context.Time, context.Time, GachaSource.ClaimQuestBoard,
            amountMultiplier: 1, differentMultiplier: IsFakeBoard ? 0 : 1, lootListItemCountMultiplier: 1, dropItemAmountMultiplier: 1,
            log, intendedGivenTime: 0).GetGacha();
        player.AwardedRewards.Add(reward);
        UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), Player, context);
    }
}
