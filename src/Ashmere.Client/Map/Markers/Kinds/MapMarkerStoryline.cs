namespace Ashmere.Map;

/// <summary>The next step of the storyline.</summary>
public sealed class MapMarkerStoryline : MapMissionMarker
{
    // Parts of the template: what stands there, and what rises from it.
    public SceneObject Lamp { get; set; } = null!;
    public SceneObject Open { get; set; } = null!;
    public SceneObject Closed { get; set; } = null!;

    public override bool LeavesTrace => false;

    /// <summary>Among all others it can be told from afar.</summary>
    protected override Picture PillarPicture => MapAssetHolder.Instance.StoryPillar;

    protected override float LeastPillarWidth => 1;

    /// <summary>One sign tells where the story goes on, and how far that is.</summary>
    public override bool TellsWay => base.TellsWay || IsNext;

    private bool IsNext => Manager.NextOfStory == this;

    public override bool CanBlockBuildablePlacement() => !IsInCooldown;

    public override void RefreshContent()
    {
        var wasLocked = IsLocked();
        base.RefreshContent();
        if (IsLocked() == wasLocked)
            return;
        ClearVisuals();
        base.RefreshContent();
    }

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        Place(Lamp);
        Place(IsLocked() ? Closed : Open);
    }
}
