using System.Globalization;
using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>Where the player stands who sits at a desk. The settings choose where he starts.</summary>
public sealed class DesktopPlace : WorldService
{
    private const string Preference = "DesktopPlace";
    private const string FirstPlace = "60.15656, 24.90796";

    /// <summary>Here and now.</summary>
    public GeoCoordinates Place { get; set; }

    /// <summary>The degrees from north into which the player looks: that is where "up" leads.</summary>
    public Func<float> LookDirection { get; set; } = () => 0;

    /// <summary>Latitude and longitude of the start, as people write them.</summary>
    public string Start => World.Use<Preferences>().GetText(Preference, FirstPlace);

    /// <summary>Goes there at once, and starts there from now on. False when that is no place on earth.</summary>
    public bool Choose(string text)
    {
        if (Parse(text) is not { } place)
            return false;

        var preferences = World.Use<Preferences>();
        preferences.Set(Preference, text.Trim());
        preferences.Save();
        Place = place;
        return true;
    }

    protected override void OnAttach()
    {
        Place = Parse(Start) ?? Parse(FirstPlace)!.Value;
        MapExtract extract = World.Use<MapExtract>();
        extract.Opened += Enter;
        if (extract.Store is { } open)
            Enter(open);
    }

    /// <summary>Who names a map wants to walk in it.</summary>
    private void Enter(ExtractStore extract)
    {
        if (!extract.Covers(MapTile.FromCoordinates(IFeatureSource.Zoom, Place)))
            Place = extract.Heart;
    }

    private static GeoCoordinates? Parse(string text) =>
        text.Split([',', ' ', ';'], StringSplitOptions.RemoveEmptyEntries) is [var first, var second]
        && double.TryParse(first, NumberStyles.Float, CultureInfo.InvariantCulture, out var latitude)
        && double.TryParse(second, NumberStyles.Float, CultureInfo.InvariantCulture, out var longitude)
        && double.Abs(latitude) <= 85 && double.Abs(longitude) <= 180
            ? new GeoCoordinates(longitude, latitude)
            : null;
}
