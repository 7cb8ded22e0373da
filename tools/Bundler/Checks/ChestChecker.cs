namespace Bundler.Checks;

using Ashmere.Model;
using Ashmere.Model.Content;
using Bundler.Source;
using Bundler.Tables;

/// <summary>Finds what could be won for nothing, as its reward has no row for each level that it may have.</summary>
internal sealed class ChestChecker(List<BuiltRecord> records, Problems problems)
{
    public void Check()
    {
        var chests = records.Select(record => record.Record).OfType<Gacha>().ToLookup(chest => chest.Name, chest => chest.Level);
        // They go on beyond those that players reach, for missions that are that hard.
        var levels = records.Where(record => record.Record is PlayerLevel).Select(record => int.Parse(record.Id)).Order().ToArray();
        var cap = records.Select(record => record.Record).OfType<Configuration>().FirstOrDefault(row => row.Id == "PlayerLevelCap")?.IntValue ?? int.MaxValue;
        foreach (var record in records)
            switch (record.Record)
            {
                // Lessons have levels of their own, and chests by the wayside none.
                case MissionSubtype
                {
                    IsFTUEMission: false, MissionType: not (MissionType.Stash or MissionType.DynamicStash or MissionType.LocationAdSupplyDrop),
                } mission:
                    Check(record, nameof(mission.IntermediateGacha), mission.IntermediateGacha, levels, "missions");
                    Check(record, nameof(mission.CompletionGacha), mission.CompletionGacha, levels, "missions");
                    break;
                case Quests quest:
                    var asked = levels.Where(level => level >= quest.MinPlayerXPLevel && level <= quest.MaxPlayerXPLevel);
                    Check(record, nameof(quest.GachaPlayerLevelDependent), quest.GachaPlayerLevelDependent, asked, "players");
                    Check(record, nameof(quest.GachaPlayerLevelIndependent), quest.GachaPlayerLevelIndependent, [1], "players");
                    break;
                case BattlePassConfig { Milestones: { } lights }:
                    foreach (var reward in lights.SelectMany(light => new[] { light.FreePassGachaPlayerLevelDependent, light.PremiumPassGachaPlayerLevelDependent }))
                        Check(record, nameof(BattlePassConfig.Milestones), reward, levels.Where(level => level <= cap), "players");
                    break;
            }

        void Check(BuiltRecord record, string field, string? chest, IEnumerable<int> needed, string whose)
        {
            if (chest != null && chests.Contains(chest) && needed.Except(chests[chest]).FirstOrDefault() is > 0 and var level)
                problems.Add(record.GetLine(field), $"{record.Id}: {field} {chest} has no row for {whose} of level {level}");
        }
    }
}
