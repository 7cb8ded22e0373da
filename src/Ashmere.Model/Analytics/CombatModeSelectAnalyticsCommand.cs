namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Reports whether the player fights on a floor of their own.</summary>
public sealed class CombatModeSelectAnalyticsCommand : ModelCommand, IReadOnlyModelCommand
{
    public bool ARModeSelected;

    public CombatModeSelectAnalyticsCommand() { }

    public CombatModeSelectAnalyticsCommand(bool arModeSelected) => ARModeSelected = arModeSelected;

    public override void Execute(ModelCommandContext context) => context.AnalyticsManager.Analytics.RecordField("CombatModeARSelected", ARModeSelected);
}
