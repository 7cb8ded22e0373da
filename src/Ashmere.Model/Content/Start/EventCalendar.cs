namespace Ashmere.Model.Content;

/// <summary>One timed event whose actions earn event tokens.</summary>
public sealed class EventCalendar : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Start, Unix milliseconds.</summary>
    public long StartTime { get; set; }

    /// <summary>Seconds after StartTime during which tokens are earned.</summary>
    public long HookDuration { get; set; }

    /// <summary>Seconds after StartTime until the event, and its shop offers, end.</summary>
    public long ShopDuration { get; set; }

    /// <summary>Item id of the event's token.</summary>
    public string RewardItem { get; set; } = null!;

    /// <summary>The ways to earn tokens.</summary>
    public List<EventCalendar_Hook> Hook { get; set; } = null!;
}
