namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Reports that the recording of a fight was watched.</summary>
public sealed class CombatVideoViewAnalyticsCommand : ModelCommand, IReadOnlyModelCommand
{
    public bool IsFullReplay;

    public CombatVideoViewAnalyticsCommand() { }

    public CombatVideoViewAnalyticsCommand(bool isFullReplay) => IsFullReplay = isFullReplay;

    public override void Execute(ModelCommandContext context) => context.AnalyticsManager.Analytics.RecordField("CombatVideoView", IsFullReplay);
}
