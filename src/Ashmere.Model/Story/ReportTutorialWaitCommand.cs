namespace Ashmere.Model;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>Tells analytics that a chapter waits for the player.</summary>
public sealed class ReportTutorialWaitCommand : ModelCommand, IReadOnlyModelCommand, IOmitModelAnalyticsCommand
{
    public string? ChapterId;
    public int WaitNumber;

    public ReportTutorialWaitCommand() { }

    public ReportTutorialWaitCommand(string? chapterId, int waitNumber)
    {
        ChapterId = chapterId;
        WaitNumber = waitNumber;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.Analytics.RecordField("story_chapter", ChapterId);
        context.AnalyticsManager.Analytics.RecordField("story_chapter_status", $"waiting_action_{WaitNumber}");
    }
}
