namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;

/// <summary>The chapters of the career became checkpoints, in two steps that differ in what they take for completed.</summary>
public abstract class CareerQuestMigration(string to, string from) : PlayerMigration(to, from)
{
    private const int Completed = 1;

    private static readonly string[] s_careerQuestOrder =
        ["ChapterFirstRotling", "ChapterExplore", "ChapterRescue", "ChapterRotling", "ChapterInfested", "ChapterRaider"];

    /// <summary>Whoever reached a chapter has completed all before it, also those that came into the game later.</summary>
    protected static void CompleteCareerQuestHistory(JObject player, bool onlyCompleted)
    {
        if (GetProgresses(player) is not { } progresses)
            return;
        JObject? latest = null;
        foreach (var chapter in s_careerQuestOrder.Reverse())
        {
            var found = progresses.Cast<JObject>().LastOrDefault(
                progress => ReadText(progress["ChapterId"]) == chapter && (!onlyCompleted || IsCompleted(progress)));
            if (found == null && latest != null)
                progresses.Add(new JObject
                {
                    ["ChapterId"] = chapter,
                    ["State"] = Completed,
                    ["CoolDownStart"] = latest["CoolDownStart"] ?? 0,
                });
            latest = found ?? latest;
        }
    }

    protected static void CompleteCareerQuestCheckpoints(JObject player)
    {
        foreach (var progress in (GetProgresses(player) ?? []).Cast<JObject>().Where(IsCompleted))
            PassCheckpoint(player, "Complete" + ReadText(progress["ChapterId"]), 1, progress["CoolDownStart"] ?? 0);
    }

    private static JArray? GetProgresses(JObject player) =>
        Get<JObject>(player, "CareerQuests") is { } quests ? Get<JArray>(quests, "ChapterProgresses") : null;

    private static bool IsCompleted(JObject progress) => (int?)progress["State"] == Completed;
}
