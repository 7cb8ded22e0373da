namespace Bundler.Checks;

using Ashmere.Model;
using Ashmere.Model.Content;
using Bundler.Source;
using Bundler.Tables;

/// <summary>Finds quests, and squares of the guilds' boards, that couldn't say what they ask for.</summary>
internal sealed class QuestChecker(List<BuiltRecord> records, ICollection<string> textKeys, Problems problems)
{
    public void Check()
    {
        var guildQuests = records.Where(record => record.Record is GuildQuest).ToDictionary(record => record.Id);
        foreach (var record in records)
            if (record.Record is Quests quest)
                Check(record, nameof(quest.LocalizationId), record, quest.QuestHook, quest.LocalizationId, quest.Count, quest.Threshold,
                    quest.MissionTag, quest.CardTag, quest.BuildingTag, quest.EnemyTag);
            else if (record.Record is QuestBoardTask { Board: not null } square && guildQuests.TryGetValue(square.QuestId ?? "", out var asked))
                foreach (var entry in square.Board)
                    Check(record, nameof(square.Board), asked, ((GuildQuest)asked.Record).QuestHook, asked.Id, entry.Count, entry.Threshold,
                        entry.MissionTag, entry.CardTag, entry.BuildingTag, entry.EnemyTag);
    }

    /// <param name="record">The quest or the square.</param>
    /// <param name="field">What chooses its words.</param>
    /// <param name="asked">The row that has the hook.</param>
    private void Check(
        BuiltRecord record, string field, BuiltRecord asked, string? hook, string? textId, int count, int threshold,
        string? missionTag, string? cardTag, string? buildingTag, string? enemyTag)
    {
        if (QuestWords.Find(hook, missionTag, textId, count, cardTag, buildingTag, enemyTag, threshold, FindText).Length == 0)
            problems.Add(asked.GetLine(nameof(QuestHook)), $"{asked.Id}: {nameof(QuestWords)} has no words for {hook}");

        string FindText(string key, object[] values)
        {
            if (!textKeys.Contains(key))
                problems.Add(record.GetLine(field), $"{record.Id}: {field} needs a text {key} in en-US");
            return key;
        }
    }
}
