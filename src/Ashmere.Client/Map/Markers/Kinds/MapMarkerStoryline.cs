namespace Ashmere.Map;

/// <summary>The next step of the storyline.</summary>
public sealed class MapMarkerStoryline : MapMissionMarker
{
    // Parts of the template: what stands there until the player has won, and what rises from it.
    public SceneObject Lamp { get; set; } = null!;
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

    public static bool IsLitAt(string placeId) => Preferences.Has(NameOf(placeId));

    public override bool CanBlockBuildablePlacement() => !IsInCooldown;

    public override void RefreshContent()
    {
        IsLit = IsLitAt(MissionPoint.Id);
        var wasLocked = IsLocked();
        base.RefreshContent();
        if (IsLocked() == wasLocked)
            return;
        ClearVisuals();
        base.RefreshContent();
    }

    protected override void CreateVisuals(MissionSubtype subtype)
    {
        // A lit one stands there already, whatever the place offers.
        if (!IsLit)
            Place(Lamp);
        Place(IsLocked() ? Closed : Open);
    }

    private static string NameOf(string placeId) => $"LitLamp.{placeId}";
}
