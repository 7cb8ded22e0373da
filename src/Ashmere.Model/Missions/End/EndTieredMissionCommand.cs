namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Ends one tier of a mission that has several. Each won tier leads to a harder one; the reward for the last waits to be
/// claimed.
/// </summary>
public abstract class EndTieredMissionCommand : EndMissionCommand
{
    protected EndTieredMissionCommand() { }

    protected EndTieredMissionCommand(PlayerModel player, bool isVictory, bool arEnabled)
        : base(player, isVictory, arEnabled)
    {
    }

    protected abstract GachaSource Source { get; }

    /// <summary>Where the blackboard keeps the highest level won.</summary>
    protected abstract string LevelWonKey { get; }

    public override void Execute(ModelCommandContext context)
    {
        Begin(context);
        var ged = context.GetGed();
        if (IsVictory)
        {
            if (Mission.Tier < Mission.TierCount)
                WinTier(context, ged);
            else
                WinLastTier();
            Mission.Tier++;
        }
        HandleFatigue(context);
        ReportProgress(context, ged, Mission.IsCompleted(), GetCompanionIds());
        base.Execute(context);
    }

    protected abstract IEnumerable<string> GetCompanionIds();

    protected virtual void HandleFatigue(ModelCommandContext context) { }

    /// <summary>A reward that takes the place of the subtype's; empty for none.</summary>
    protected virtual string? GetOverrideGachaId() => null;

    protected virtual bool IsLayoutRetained() => false;

    private void WinTier(ModelCommandContext context, Ged ged)
    {
        var mission = Mission;
        var subtype = ged.Get<MissionSubtype>(mission.MissionSubtypeId!);
        var overrideGacha = string.IsNullOrEmpty(GetOverrideGachaId()) ? null : ged.Get<Gacha>(GetOverrideGachaId()!);
        var gacha = context
            .CreateGachaGenerator(
                Player.Ref,
                overrideGacha?.Name ?? subtype.IntermediateGacha,
                overrideGacha?.Level ?? mission.CurrentLevel,
                Random.State,
                Source)
            .GetGacha();
        Random.Next();
        Award(context, Player, gacha);

        var cycle = (int)MissionModelHelpers.GetSubtypeCycleNumber(context.Time, ged, mission.Type, mission.Id);
        var random = new RandomModel((mission.Id.GetFnv1aHashCode() + cycle) << mission.Tier);
        var (min, max) = (subtype.MinDifficultyIncreasePerTier, subtype.MaxDifficultyIncreasePerTier);
        mission.CurrentLevel += Math.Max(0, min + random.Next(Math.Max(1, max - min + 1)));
        if (!IsLayoutRetained())
            mission.LayoutId = null;
    }

    private void WinLastTier()
    {
        var player = Player.Ref;
        player.UnclaimedInfestedSite = new MissionSnapshot(Mission);
        if (player.Blackboard.GetCounter(LevelWonKey, 0) < Mission.StartLevel)
            player.Blackboard.SetCounter(LevelWonKey, Mission.StartLevel);
    }
}
