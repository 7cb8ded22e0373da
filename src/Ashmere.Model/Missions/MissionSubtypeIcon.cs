namespace Ashmere.Model.Map;

/// <summary>A downloaded icon for a kind of mission.</summary>
public sealed class MissionSubtypeIcon
{
    public string? Id { get; set; }

    public string? IconName { get; set; }

    public string? IconUrl { get; set; }
}
