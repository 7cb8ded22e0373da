namespace Bundler.Checks;

using Ashmere.Model.Content;
using Bundler.Source;
using Bundler.Tables;

/// <summary>Finds missions that could be won for nothing, as their chest has no row for each level that they may have.</summary>
internal sealed class ChestChecker(List<BuiltRecord> records, Problems problems)
{
    public void Check()
    {
        var chests = records.Select(record => record.Record).OfType<Gacha>().ToLookup(chest => chest.Name, chest => chest.Level);
        // They go on beyond those that players reach, for missions that are that hard.
        var levels = records.Where(record => record.Record is PlayerLevel).Select(record => int.Parse(record.Id)).Order().ToArray();
        foreach (var record in records)
            // Lessons have levels of their own, and chests by the wayside none.
            if (record.Record is MissionSubtype
                {
                    IsFTUEMission: false, MissionType: not (MissionType.Stash or MissionType.DynamicStash or MissionType.LocationAdSupplyDrop),
                } mission)
            {
                Check(record, nameof(mission.IntermediateGacha), mission.IntermediateGacha);
                Check(record, nameof(mission.CompletionGacha), mission.CompletionGacha);
            }

        void Check(BuiltRecord record, string field, string chest)
        {
            if (chests.Contains(chest) && levels.Except(chests[chest]).FirstOrDefault() is > 0 and var level)
                problems.Add(record.GetLine(field), $"{record.Id}: {field} {chest} has no row for missions of level {level}");
        }
    }
}
