namespace Ashmere.Model;

/// <summary>What analytics learn of a quest.</summary>
public sealed class UpdateQuestProgressAnalyticsData
{
    public string? Id;
    public string? Tag;
    public int Count;
    public int Target;
}
