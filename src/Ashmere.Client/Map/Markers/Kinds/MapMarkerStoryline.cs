using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>The next step of the storyline.</summary>
public sealed class MapMarkerStoryline : MapMissionMarker
{
    /// <summary>Part of the template.</summary>
    public SceneObject Stone { get; set; } = null!;

    public override bool LeavesTrace => false;

    public override bool CanBlockBuildablePlacement() => !IsInCooldown;

    protected override void CreateVisuals(MissionSubtype subtype) => Place(Stone);
}
