namespace Ashmere.Map.Data;

/// <summary>A flare that somebody of the guild has lit. Friends travel there through the guild, not with a tap.</summary>
public sealed class MapMarkerRallyFlag : MapMarker, IPlayerStructure
{
    // Parts of the template: one of them hangs above.
    public SceneObject Flare { get; set; } = null!;
    public SceneObject FlareAlternate { get; set; } = null!;

    [NotCopied]
    public RallyFlagModel RallyFlag { get; private set; } = null!;

    public Guid GuildId { get; private set; }

    public string Label => "";

    public bool IsInDanger => false;

    protected override bool ShowsPillar => false;

    protected override bool ShowsSign => true;

    public static string GetMarkerId(Guid guildId, string flagId) => $"RF-{guildId}-{flagId}";

    public void Initialize(RallyFlagModel rallyFlag, Guid guildId, MapMarkerManager manager)
    {
        Initialize(manager, Ged.Instance.Get<MissionPlacement>(nameof(MapMarkerType.RallyFlag)));
        (RallyFlag, GuildId, MarkerType, MarkerId) = (rallyFlag, guildId, MapMarkerType.RallyFlag, GetMarkerId(guildId, rallyFlag.Id));
        GeoPosition = new GeoCoordinates(rallyFlag.Longitude, rallyFlag.Latitude);
        FlareAlternate.Active = Ged.Instance.GetConfig<bool>("RallyFlag.UseAlternateFlare");
        Flare.Active = !FlareAlternate.Active;
    }

    public override bool IsInteractable() => false;
}
