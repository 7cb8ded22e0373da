namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Missions get easier with each day that the player stays away, and harder with wins. Part of other commands.</summary>
public static class MissionDifficultyReductionCommand
{
    private const long MaxDays = 10;

    /// <summary>One type for each progress that the player keeps.</summary>
    private static readonly MissionType[] s_missionTypes =
        [MissionType.InfestedSite, MissionType.Encounter, MissionType.HumanRaiders, MissionType.RaiderBase];

    public static void ApplyDifficultyReduction(long utcNow, ModelCommandContext context, ModelRef<PlayerModel> Player)
    {
        var player = Player.Ref;
        var lastTime = player.DifficultyReductionApplyTimestamp;
        player.DifficultyReductionApplyTimestamp = context.Time;
        var ged = context.GetGed();
        if (lastTime == 0 || !FeatureUnlock.IsEnabled(player, ged, GameFeature.MissionDifficultyReduction))
            return;

        var days = Math.Clamp(utcNow / TimeSpan.MillisecondsPerDay - lastTime / TimeSpan.MillisecondsPerDay, 0, MaxDays);
        if (days == 0)
            return;
        var amount = days * ged.GetConfig<FixedPoint>("Mission.Difficulty.ReductionPerDay");
        foreach (var missionType in s_missionTypes)
            AdjustDifficultyReduction(context, Player, missionType, amount);
    }

    public static void ApplyDifficultyReductionPerWin(
        ModelCommandContext context, ModelRef<PlayerModel> Player, MissionType missionType) =>
        AdjustDifficultyReduction(
            context,
            Player,
            missionType,
            -context.GetGed().GetConfig<FixedPoint>("Mission.Difficulty.ReductionRemovalPerWin"));

    public static void AdjustDifficultyReduction(
        ModelCommandContext context, ModelRef<PlayerModel> Player, MissionType missionType, FixedPoint amount)
    {
        var maxReduction = context.GetGed().GetConfig<FixedPoint>("Mission.Difficulty.MaxReduction");
        if (MissionModel.GetProgressKeys(missionType) is not var (_, key))
            return;
        var blackboard = Player.Ref.Blackboard;
        blackboard.SetFixedPointValue(key, FixedPoint.Clamp(blackboard.GetFixedPointValue(key, 0) + amount, 0, maxReduction));
    }
}
