namespace Ashmere.Content.Environments;

using Ashmere.Content.Figures;
using Ashmere.Map;

/// <summary>The designers' part of the map.</summary>
public static class MapAssets
{
    /// <summary>The inks of the map: the view draws with them, and its scene changes them with the time of day.</summary>
    public static MapLook Look { get; } = new();

    public static MapAssetHolder Create()
    {
        var assets = new MapAssetHolder
        {
            CollectableCardVisuals = [.. Enumerable.Range(0, 4).Select(rarity => new MapAssetHolder.CardVisuals { RarityColor = RarityColors.Of(rarity).Frame })],
            // Most fights take three.
            ThreatColors = Threats(5, 15),
            TolvarsBikeThreatColors = Threats(24 * 60, 3 * 24 * 60),
            DifficultyColors = [.. Enumerable.Range(-3, 7).Select(Colors.Difficulty)],
            InactivityColor = Colors.OutOfRange,
            ReachColor = Colors.Lantern,
            MapView = MapTemplates.View(Look),
            Trees = MapTemplates.Trees(Look),
            GetAvatar = id => MapTemplates.Avatar(Heroes.NameOf(id)),
        };
        MapMarkerTemplates.AddTo(assets);
        MapCompany.AddTo(assets);
        return assets;
    }

    private static List<MapAssetHolder.ThreatColor> Threats(long critical, long warning) =>
        [new(true, 0, Colors.Sand, "None"), new(false, warning, Colors.Lantern, "Warning"), new(false, critical, Color.Lerp(Colors.Bone, Colors.Rot, 0.42f), "Critical")];

    /// <summary>Changes light and inks with the sun. Stands in the map's scene.</summary>
    public static MapTimeOfDayView TimeOfDay(MapCamera? camera, params SceneObject[] scenery) => new()
    {
        DaySettings = Look.At(Daylight.Day),
        DuskOrDawnSettings = Look.At(Daylight.Dusk),
        NightSettings = Look.At(Daylight.Night),
        HolidayEventSettings = Look.At(Daylight.Holiday),
        MapCamera = camera,
        Scenery = [.. scenery],
    };
}
