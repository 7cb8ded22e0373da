namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A chapter of the story begins, or with "None" the story ends.</summary>
public sealed class BeginStoryChapterCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string Chapter = null!;

    public BeginStoryChapterCommand() { }

    public BeginStoryChapterCommand(PlayerModel player, string chapter)
    {
        Player = new ModelRef<PlayerModel>(player);
        Chapter = chapter;
    }

    public override void Execute(ModelCommandContext context)
    {
        var story = Player.Ref.StoryProgress;
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField(
            "prev_story_chapter",
            string.IsNullOrEmpty(story.ChapterId) ? StoryModel.EndOfStoryChapterId : story.ChapterId);
        analytics.RecordField("story_chapter", Chapter);
        analytics.RecordField("story_chapter_status", "begin");
        story.SetActiveChapter(Chapter);
    }
}
