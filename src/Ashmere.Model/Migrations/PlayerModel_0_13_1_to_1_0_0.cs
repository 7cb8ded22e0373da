namespace Ashmere.Model.Migrations;

using System.Globalization;
using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Checkpoints leave the story, and chapters and levels become checkpoints.</summary>
public sealed class PlayerModel_0_13_1_to_1_0_0() : CareerQuestMigration("1.0.0", "0.13.1")
{
    private static readonly string[] s_retiredCheckpoints = ["UnlockDailyQuest", "UnlockStorylineQuest"];

    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (player.ContainsKey("Checkpoints"))
        {
            log.Warn(() => "Looks like migration 0.13.1 -> 1.0.0 has already been run - using original data");
            return false;
        }

        if (Get<JObject>(player, "StoryProgress") is not { } story)
            return false;

        var checkpoints = GetOrAdd(player, "Checkpoints");
        foreach (var map in (string[])["Checkpoints", "CheckpointTimeStamps"])
            if (story.ContainsKey(map))
            {
                checkpoints[map] = story[map];
                story.Remove(map);
            }

        FoldRetiredCheckpoints(player, GetOrAdd(checkpoints, "Checkpoints"), GetOrAdd(checkpoints, "CheckpointTimeStamps"));
        CompleteCareerQuestHistory(player, onlyCompleted: true);
        CompleteCareerQuestCheckpoints(player);
        for (var level = 1; level <= GetLevel(player); level++)
            PassCheckpoint(player, string.Create(CultureInfo.InvariantCulture, $"PlayerLevel{level}"), 1, 0);
        return true;
    }

    private static void FoldRetiredCheckpoints(JObject player, JObject counts, JObject times)
    {
        foreach (var name in s_retiredCheckpoints.Where(counts.ContainsKey))
        {
            PassCheckpoint(player, "CompleteChapterInfested", 1, times[name] ?? 0);
            counts.Remove(name);
            times.Remove(name);
        }
    }
}
