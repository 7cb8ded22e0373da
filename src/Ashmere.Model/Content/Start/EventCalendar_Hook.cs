namespace Ashmere.Model.Content;

/// <summary>One way to earn the event's tokens.</summary>
public sealed class EventCalendar_Hook : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The id of an EventHook row.</summary>
    public string HookId { get; set; } = null!;
}
