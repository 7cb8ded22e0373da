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

    /// <summary>Among all others it can be told from afar, and where the story goes on by its width.</summary>
    protected override Picture PillarPicture => MapAssetHolder.Instance.StoryPillar;

    protected override float LeastPillarWidth => IsNextOfStory ? 1 : base.LeastPillarWidth;

    /// <summary>One sign tells where the story goes on, and how far that is.</summary>
    public override bool TellsWay => base.TellsWay || IsNextOfStory;

    /// <summary>Also while the next mission waits there.</summary>
    public bool IsLit { get; private set; }

    /// <summary>Each place of a mission counts its own stages, so another one would begin anew.</summary>
    public bool IsHalfWon => MissionModel is { Tier: > 1 } mission && mission.StorylineMissionUid == MissionPoint.StorylineMissionUid;

    private static Preferences Preferences => World.Current.Use<Preferences>();

    /// <summary>The player has won there. His model forgets that as soon as the place offers something anew.</summary>
    public static void KeepLit(string placeId) => Preferences.Set(NameOf(placeId), 1);

    public override bool CanBlockBuildablePlacement() => !IsInCooldown;

    public override void RefreshContent()
    {
        IsLit = Preferences.Has(NameOf(MissionPoint.Id));
        var wasLocked = IsLocked();
        base.RefreshContent();
        ShowLitLamp(OnScreen && !Visualization.Active && IsLit);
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
        Place(IsLit ? LitLamp : Lamp);
        Place(IsLocked() ? Closed : Open);
    }

    private static string NameOf(string placeId) => $"LitLamp.{placeId}";

    /// <summary>Also from afar, and while there is nothing to tap, the lamp shows the way home.</summary>
    private void ShowLitLamp(bool isShown)
    {
        if (isShown == (_litLamp != null))
            return;
        if (_litLamp != null)
            PoolManager.RecycleInstance(_litLamp);
        _litLamp = isShown ? PoolManager.PooledInstantiate(LitLamp, Transform, Activation.TemplateState) : null;
    }
}
