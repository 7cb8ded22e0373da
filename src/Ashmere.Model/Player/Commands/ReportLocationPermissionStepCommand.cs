/*
 * Execute writes one analytics field and leaves the model alone, in keeping with the read-only
 * marker on the command.
 */
namespace Ashmere.Model;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>Tells analytics how the player answers when asked for the device's place.</summary>
public sealed class ReportLocationPermissionStepCommand : ModelCommand, IReadOnlyModelCommand, IOmitModelAnalyticsCommand
{
    /// <summary>
    /// Recorded by its member name, so renaming a member changes the value that analytics receives.
    /// </summary>
    public LocationPermissionLoopEvents Step;

    public ReportLocationPermissionStepCommand() { }

    public ReportLocationPermissionStepCommand(LocationPermissionLoopEvents step) => Step = step;

    public override void Execute(ModelCommandContext context) =>
        context.AnalyticsManager.Analytics.RecordField("location_permission_loop_event", Step.ToString());
}
