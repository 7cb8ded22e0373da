namespace Ashmere.Map;

using ObjectPool;

/// <summary>The next step of the storyline.</summary>
public sealed class MapMarkerStoryline : MapMissionMarker
{
    private SceneObject? _litLamp;

    // Parts of the template: what stands there, before and after the mission, and what rises from it.
    public SceneObject Lamp { get; set; } = null!;
    public SceneObject LitLamp { get; set; } = null!;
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
        ShowLitLamp(OnScreen && IsInCooldown);
        if (IsLocked() == wasLocked)
            return;
        ClearVisuals();
        base.RefreshContent();
    }

    public override void OnDisappear()
    {
        ShowLitLamp(false);
        base.OnDisappear();
    }

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        Place(Lamp);
        Place(IsLocked() ? Closed : Open);
    }

    /// <summary>The mission has gone from there, and there is nothing more to tap. Its lamp shows the way home.</summary>
    private void ShowLitLamp(bool isShown)
    {
        if (isShown == (_litLamp != null))
            return;
        if (_litLamp != null)
            PoolManager.RecycleInstance(_litLamp);
        _litLamp = isShown ? PoolManager.PooledInstantiate(LitLamp, Transform, Activation.TemplateState) : null;
    }
}
