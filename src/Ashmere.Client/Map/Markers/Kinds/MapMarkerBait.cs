namespace Ashmere.Map;

using System.Globalization;
using Ashmere.Model.Map;

/// <summary>Something that draws rotlings in. Everybody nearby may fight them, over and over, until it is over.</summary>
public sealed class MapMarkerBait : MapMissionMarker, IPlayerStructure
{
    private long _duration;
    private bool _shownAsExpired;

    [Korvane.Engine.NotCopied]
    public BaitModel Bait { get; private set; } = null!;

    /// <summary>Of the shared model that it belongs to.</summary>
    public Guid RegionId { get; private set; }

    public bool IsExpired => Pipeline.Time >= Bait.BaitStartedTime + _duration;

    public string Label => $"{Bait.PlayerCount}/{Ged.Instance.GetConfig<int>("Bait.MaxPlayerAmount")}";

    public string Level => BaitHelpers.GetFirstLevel(Ged.Instance.Get<MissionSubtype>(Bait.ItemId)).ToString(CultureInfo.InvariantCulture);

    public bool IsInDanger => false;

    public override bool LeavesTrace => false;

    protected override bool ShowsPillar => false;

    protected override bool ShowsVisualization => !IsExpired;

    protected override bool ShowsSign => base.ShowsSign && !IsExpired;

    public static string GetMarkerId(Guid regionId, string baitId) => $"B-{regionId}-{baitId}";

    public void Initialize(BaitModel bait, Guid regionId, MapMarkerManager manager)
    {
        (Bait, RegionId) = (bait, regionId);
        _duration = BaitHelpers.GetBaitDuration(Ged.Instance, bait.DifficultyLevel);
        Initialize(
            new MissionPoint
            {
                Id = bait.Id!,
                Name = bait.Id,
                RegionId = regionId.ToString(),
                BaitItemId = bait.ItemId,
                Type = MissionType.Bait,
                Level = bait.Level,
                Position = new GeoCoordinates(bait.Longitude, bait.Latitude),
                StartTimestamp = bait.BaitStartedTime,
                EndTimestamp = bait.BaitStartedTime + _duration,
            },
            MapMarkerType.Bait, manager);
        MarkerId = GetMarkerId(regionId, bait.Id!);
    }

    public override void UpdateView(GeoCoordinates playerLocation)
    {
        base.UpdateView(playerLocation);
        if (_shownAsExpired == IsExpired)
            return;
        _shownAsExpired = !_shownAsExpired;
        RefreshContent();
    }

    public override bool OutOfTries() =>
        Player.GetBaitInfoById(Bait.Id!, Bait.DifficultyLevel, RegionId, addIfNotFound: false) is { } info && info.Tries >= MissionSubtype?.TierCount;

    public override bool IsCompleted() => false;

    public override bool CanBlockBuildablePlacement() => !IsExpired;

    public override bool IsInteractable() => base.IsInteractable() && !IsExpired;

    protected override void CreateVisuals(MissionSubtype subtype) => Place(MapAssetHolder.Instance.GetBuildable(Bait.ItemId).Template);
}
