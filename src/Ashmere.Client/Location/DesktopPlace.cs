namespace Ashmere.Map;

using System.Globalization;
using Ashmere.Map.Data;
using Ashmere.Map.Features;

/// <summary>Where the player stands who sits at a desk: he goes on where he stopped, or where the settings send him.</summary>
public sealed class DesktopPlace : WorldService
{
    private const string Preference = "DesktopPlace";

    /// <summary>Where he was before a map took him along, and where he left the last one.</summary>
    private const string Home = "DesktopPlace.Home", OnLastMap = "DesktopPlace.OnLastMap";

    private const string FirstPlace = "60.15656, 24.90796";
    private const StringSplitOptions Tidy = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;

    /// <summary>Here and now.</summary>
    public GeoCoordinates Place
    {
        get;
        set => field = value.OnMap();
    }

    /// <summary>Whether the player lets the game know where he is.</summary>
    public bool Refused { get; set; }

    /// <summary>Whether a device in its place would find where it is.</summary>
    public bool Lost { get; set; }

    /// <summary>Metres a second of a bus in which the player sits, on its way ahead. No key starts one.</summary>
    public float RidingSpeed { get; set; }

    /// <summary>How many metres the player has gone in this run.</summary>
    public float Walked { get; private set; }

    /// <summary>The degrees from north into which the player looks: that is where "up" leads.</summary>
    public Func<float> LookDirection { get; set; } = () => 0;

    /// <summary>Where the keys lead now, to the right and ahead; they don't while somebody types or a screen is open.</summary>
    public Vector2 Step
    {
        get
        {
            var input = World.Use<InputService>();
            return !KeysWalk ? Vector2.Zero : new Vector2(Pull(Key.Right, Key.D) - Pull(Key.Left, Key.A), Pull(Key.Up, Key.W) - Pull(Key.Down, Key.S));

            int Pull(Key arrow, Key letter) => input.IsDown(arrow) || input.IsDown(letter) ? 1 : 0;
        }
    }

    /// <summary>Whether one of these keys was pressed just now.</summary>
    public bool SetsOff
    {
        get
        {
            var input = World.Use<InputService>();
            return KeysWalk && (Pressed(Key.Right, Key.D) || Pressed(Key.Left, Key.A) || Pressed(Key.Up, Key.W) || Pressed(Key.Down, Key.S));

            bool Pressed(Key arrow, Key letter) => input.WentDown(arrow) || input.WentDown(letter);
        }
    }

    /// <summary>Latitude and longitude as people write them.</summary>
    public string Text => FormattableString.Invariant($"{Place.Latitude:0.00000}, {Place.Longitude:0.00000}");

    private bool KeysWalk => World.Use<InputService>().Focus == null && PopupManager.Instance.FindTopmostPopup() == null;

    /// <summary>Goes there at once. False when that is no place on earth.</summary>
    public bool Choose(string text)
    {
        if (Parse(text) is not { } place)
            return false;

        Place = place;
        // Beyond his map he has found a way of his own.
        if (World.Use<MapExtract>().Store is { } extract && !extract.Reaches(place))
            World.Use<Preferences>().Delete(Home);
        Remember();
        return true;
    }

    public void Walk(float metersEast, float metersNorth)
    {
        Place = Place.AddMeters(metersEast, metersNorth);
        Walked += float.Hypot(metersEast, metersNorth);
    }

    /// <summary>The next start begins here.</summary>
    public void Remember() => World.Use<Preferences>().Set(Preference, Text);

    /// <summary>Goes where the player was last.</summary>
    public void Return() => Place = Parse(World.Use<Preferences>().GetText(Preference)) ?? Parse(FirstPlace)!.Value;

    protected override void OnQuit()
    {
        Remember();
        World.Use<Preferences>().Save();
    }

    protected override void OnAttach()
    {
        Return();
        var extract = World.Use<MapExtract>();
        extract.Opened += Enter;
        extract.Changed += GoHomeWithoutMap;
        if (extract.Store is { } open)
            Enter(open);
    }

    /// <summary>Who names a map wants to walk in it. Later he may have left it.</summary>
    private void Enter(ExtractStore extract)
    {
        if (World.Use<MapExtract>().IsRemembered || extract.Reaches(Place))
            return;
        var preferences = World.Use<Preferences>();
        var known = Parse(preferences.GetText(OnLastMap));
        if (preferences.Has(Home))
            preferences.Set(OnLastMap, Text);
        // Whose first start names a map has no home but there.
        else if (preferences.Has(Preference))
            preferences.Set(Home, Text);
        Place = known is { } place && extract.Reaches(place) ? place : extract.Heart;
        Remember();
    }

    /// <summary>Whoever gives up the map that took him along finds his old streets again, and those that he leaves now when he returns to it.</summary>
    private void GoHomeWithoutMap()
    {
        // Only in the settings, so he has been here.
        Remember();
        var preferences = World.Use<Preferences>();
        if (World.Use<MapExtract>().File.Length > 0 || Parse(preferences.GetText(Home)) is not { } home)
            return;
        preferences.Set(OnLastMap, Text);
        preferences.Delete(Home);
        Place = home;
        Remember();
    }

    /// <summary>Reads "52.01, 4.36" and, as half of Europe writes it, "52,01 4,36".</summary>
    private static GeoCoordinates? Parse(string text) =>
        (text.Split([' ', ';'], Tidy) is [var a, var b] ? (a.Trim(','), b) : text.Split(',', Tidy) is [var c, var d] ? (c, d) : default) is (string first, string second)
        && double.TryParse(first.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var latitude)
        && double.TryParse(second.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var longitude)
        && double.Abs(latitude) <= 90 && double.Abs(longitude) <= 180
            ? new GeoCoordinates(longitude, latitude)
            : null;
}
