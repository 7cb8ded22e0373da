namespace Ashmere.Model.Storyline;

public static class StorylineSettings
{
    /// <summary>The number that players see for the first chapter; those before it were told elsewhere.</summary>
    public const int StartingChapterIndex = 3;

    public const int StartingChapterMissionIndex = 1;
    public const string GachaName = "StoryGacha";
    public const int GachaSeed = 0;
}
