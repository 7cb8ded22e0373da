namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Ashmere.Model.Storyline;

public sealed class StorylineProgressTests
{
    [Fact]
    public void Wins_lead_from_mission_to_mission()
    {
        var lookup = CreateLookup(0, 1, 40);
        var progress = new StorylineProgress();
        progress.Load(lookup);
        foreach (var uid in new[] { 0, 1, 40 })
        {
            Assert.Equal((uid, StorylineMissionCompletion.Unlocked), (progress.CurrentMission!.Uid, progress.CurrentMissionCompletion));
            Assert.False(progress.IsMissionLocked(uid));
            progress.MarkMissionAsStarted(uid);
            progress.MarkMissionAsStarted(uid);
            Assert.Equal(StorylineMissionCompletion.Started, progress.GetMissionCompletion(lookup.GetMissionByUid(uid)));
            progress.MarkMissionAsFinished(lookup, uid);
            progress.MarkMissionAsFinished(lookup, uid);
            Assert.True(progress.IsMissionLocked(uid));
        }
        Assert.Equal([3, 256], progress.CompletionBits);
        Assert.Equal((null, StorylineMissionExistence.ComingInTheFuture), (progress.CurrentMission, progress.CurrentMissionExistence));
        Assert.Equal(3, progress.GetFinishedMissions(lookup).Count);
    }

    [Fact]
    public void A_mission_added_behind_the_player_is_rewarded_once()
    {
        var game = TestGame.Start(ged =>
        {
            ged.StorylineMission = [.. new[] { 0, 1, 9, 2, 3 }.Select(uid => new StorylineMission { Id = $"{uid}", Uid = uid })];
            ged.Gacha!.Add(new() { Id = "Story", Name = "StoryGacha", Level = 10, Tags = "card", Amount = 2, Different = 1, WeightCommon = 1, CardWeightCommon = 1 });
        });
        var progress = game.Player.StorylineProgress!;
        progress.CompletionBits = [7, 0];
        progress.Load(game.Ged.StorylineLookup);
        Assert.True(progress.HasSkippedMissions);

        game.Run(new StorylineClaimSkippedMissionsRewardsCommand(game.Player));
        game.Run(new StorylineClaimSkippedMissionsRewardsCommand(game.Player));
        Assert.Equal(("StoryGacha", 10), (Assert.Single(game.Player.AwardedRewards).ID, game.Player.AwardedRewards[0].Level));
        Assert.Equal([7 | 1 << 9], progress.CompletionBits);
        Assert.Equal(3, progress.CurrentMission!.Uid);
    }

    private static StorylineLookup CreateLookup(params int[] uids) =>
        new([.. uids.Select(uid => new StorylineMission { Id = $"{uid}", Uid = uid })]);
}
