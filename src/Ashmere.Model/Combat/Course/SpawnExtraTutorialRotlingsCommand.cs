/*
 * Adds the rotlings that the configuration lists for the player's current chapter to a running
 * fight. Without an ongoing tutorial it does nothing.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>A lesson sends more rotlings.</summary>
public sealed class SpawnExtraTutorialRotlingsCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;
    public ModelRef<PlayerModel> Player = null!;

    public SpawnExtraTutorialRotlingsCommand() { }

    public SpawnExtraTutorialRotlingsCommand(CombatModel combat, PlayerModel player)
    {
        Combat = new ModelRef<CombatModel>(combat);
        Player = new ModelRef<PlayerModel>(player);
    }

    public override void Execute(ModelCommandContext context)
    {
        var story = Player.Ref.StoryProgress;
        if (!story.HasOngoingTutorial())
            return;
        context.AnalyticsManager.TrackAnalytics = false;
        var ged = context.GetGed();
        // The chapter is part of each key: chapter 3 reads FTUE.3_ExtraRotlingId,
        // FTUE.3_ExtraRotlingSpawnNode and FTUE.3_ExtraRotlingCount.
        var key = $"FTUE.{story.ChapterId}_ExtraRotling";
        var type = ged.Get<Rotling>(ged.GetFTUEConfig<string>($"{key}Id")).RotlingType;
        var spawnId = ged.GetFTUEConfig<string>($"{key}SpawnNode");
        // A count of zero or less sends nobody. They come at level 1, whatever the mission's
        // level.
        for (var i = ged.GetFTUEConfig<int>($"{key}Count"); i > 0; i--)
            Combat.Ref.AddAttackingRotling(context, type, 1, spawnId, "Combat.RotlingFallOddsPerSecond");
    }
}
