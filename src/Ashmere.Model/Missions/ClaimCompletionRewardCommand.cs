namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Takes the reward for the last tier of a mission.</summary>
public sealed class ClaimCompletionRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public ClaimCompletionRewardCommand() { }

    public ClaimCompletionRewardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var site = player.UnclaimedInfestedSite
            ?? throw new InvalidOperationException("Trying to collect completion reward for null mission!");
        if (site.Tier < site.TierCount)
            throw new InvalidOperationException("Trying to collect completion reward before completion!");

        var gacha = site.IsStoryline ? RollStoryReward(context, site) : RollReward(context, site);
        if (gacha?.IsEmpty() != false)
            return; // It can still be claimed once there is one.
        EndMissionCommand.Award(context, Player, gacha);
        player.UnclaimedInfestedSite = null;
    }

    private GachaModel? RollStoryReward(ModelCommandContext context, MissionSnapshot site)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var gacha = player.StorylineProgress!.GetMissionGacha(
            ged, player, ged.StorylineLookup.GetMissionByUid(site.StorylineMissionUid), context.Time);
        player.MissionEndGachaRandom!.Next();
        return gacha;
    }

    private GachaModel RollReward(ModelCommandContext context, MissionSnapshot site)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var subtype = ged.Get<MissionSubtype>(site.MissionSubtypeId!);
        var (name, level) = (subtype.CompletionGacha, site.CurrentLevel);
        if (!string.IsNullOrEmpty(site.OverrideCompletionGachaId))
        {
            var gacha = ged.Get<Gacha>(site.OverrideCompletionGachaId);
            (name, level) = (gacha.Name, gacha.Level);
        }
        if (string.IsNullOrEmpty(name))
            context.VexoContext.LoggingService.Warn(
                () => $"Received empty or null CompletionGacha from mission subtype {subtype.Id}");

        var random = player.MissionEndGachaRandom!;
        var generator = context.CreateGachaGenerator(
            player, name, level, random.State, GachaSource.ClaimMissionCompletionReward);
        random.Next();
        return generator.GetGacha();
    }
}
