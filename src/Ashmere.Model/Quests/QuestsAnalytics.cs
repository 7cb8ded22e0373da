namespace Ashmere.Model;

using System.Globalization;
using Korvane.Sdk.ModelFramework;

/// <summary>The quests that a command created or advanced.</summary>
internal sealed class QuestsAnalytics
{
    private readonly List<UpdateQuestProgressAnalyticsData> _quests = [];

    internal void Add(Content.Quests row, QuestsProgressModel quest) =>
        _quests.Add(new() { Id = row.Id, Tag = row.Tag, Count = quest.Count, Target = quest.Target });

    internal void Record(ModelCommandContext context)
    {
        if (_quests.Count == 0)
            return;
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("quest_id", Join(quest => quest.Id));
        analytics.RecordField("quest_tag", Join(quest => quest.Tag));
        analytics.RecordField("quest_progress_count", Join(quest => quest.Count.ToString(CultureInfo.InvariantCulture)));
        analytics.RecordField("quest_progress_target", Join(quest => quest.Target.ToString(CultureInfo.InvariantCulture)));
    }

    private string Join(Func<UpdateQuestProgressAnalyticsData, string?> field) => string.Join(',', _quests.Select(field));
}
