namespace Ashmere.Model.Content;

/// <summary>A share channel that does not earn the share reward.</summary>
public sealed class InvalidShareActivities : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>
    /// The channel name as the share dialog reports it; a share through a listed channel earns no reward.
    /// </summary>
    public string Activity { get; set; } = null!;
}
