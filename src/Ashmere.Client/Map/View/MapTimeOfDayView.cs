namespace Ashmere.Map;

/// <summary>
/// Lights the map like the hour outside, by the height of the sun, and tells the next fight what light it will have.
/// </summary>
public sealed class MapTimeOfDayView : SceneComponent
{
    public const string DayString = "Day", DuskOrDawnString = "DuskOrDawn", NightString = "Night", HolidayString = "HolidayEvent";
    private const string Preference = "CombatTimeOfDay";
    private const float ChangeSeconds = 2;

    /// <summary>The sine of the angle at which the camera looks down when the sun begins to set, and when it has.</summary>
    private const float SunsetBegin = 0.378f, SunsetEnd = 0.388f;

    private const float DegreesToSet = 45;

    private readonly Dictionary<Material, Color> _from = [];
    private MapTimeOfDayEnvironmentSettings? _currentSettings;
    private Quaternion? _lastSunQuaternion;
    private Vector2 _disc;
    private float _dayStartThreshold, _dayEndThreshold, _sunRiseThreshold, _sunSetThreshold, _changed = 1;

    public MapTimeOfDayEnvironmentSettings? DaySettings { get; set; }
    public MapTimeOfDayEnvironmentSettings? DuskOrDawnSettings { get; set; }
    public MapTimeOfDayEnvironmentSettings? NightSettings { get; set; }
    public MapTimeOfDayEnvironmentSettings? HolidayEventSettings { get; set; }
    public MapCamera? MapCamera { get; set; }

    /// <summary>
    /// The disc is to be seen, whatever the player looks at first, but whole or not at all: from higher up it would hide
    /// behind the counters.
    /// </summary>
    private Vector2 Ahead => MapCamera == null ? Vector2.Zero
        : new(MapCamera.Heading.Ahead, -DegreesToSet * Math.Clamp((-MapCamera.Transform.Forward.Y - SunsetBegin) / (SunsetEnd - SunsetBegin), 0, 1));

    /// <summary>The ground, the hills behind it and whatever else belongs to the open air.</summary>
    public List<SceneObject> Scenery { get; set; } = [];

    /// <summary>As the map showed it last, which is how late it is everywhere else, too.</summary>
    public static string LastTimeOfDay => World.Current.Use<Preferences>().GetText(Preference) is (NightString or DuskOrDawnString) and var late ? late : DayString;

    /// <param name="sun">Its pitch is the height of the sun: below the horizon it counts down from 360.</param>
    public void UpdateMapTimeOfDay(Quaternion sun)
    {
        _lastSunQuaternion = sun;
        var name = GetTimeOfDay(Angles.FromRotation(sun).X);
        Show(name, HolidayEventController.IsHolidayEventOn() ? HolidayEventSettings : GetSettingsByTimeOfDay(name));
    }

    /// <summary>Other places leave their own light behind. The map comes back as it is, without a dawn of a second.</summary>
    public void ReApplyLastTimeOfDay()
    {
        if (_lastSunQuaternion is not { } sun)
            return;
        _currentSettings = null;
        UpdateMapTimeOfDay(sun);
    }

    public void ForceTimeOfDay(int timeOfDay) => ForceTimeOfDay(timeOfDay switch { 0 => NightString, 1 => DuskOrDawnString, _ => DayString });

    public void ForceTimeOfDay(string name) => Show(name, GetSettingsByTimeOfDay(name));

    public MapTimeOfDayEnvironmentSettings? GetSettingsByTimeOfDay(string name) => name switch
    {
        DayString => DaySettings,
        DuskOrDawnString => DuskOrDawnSettings,
        NightString => NightSettings,
        _ => HolidayEventSettings,
    };

    /// <summary>Keeps the light that the world has now as the look of a time of day, to be tried out until it is right.</summary>
    public void UpdateSettingsFromScene(string name)
    {
        var before = GetSettingsByTimeOfDay(name)!;
        var light = World.Use<WorldLight>();
        var tuned = new MapTimeOfDayEnvironmentSettings
        {
            Light = light.Palette,
            Inks = before.Inks.Keys.ToDictionary(m => m, m => m.Color),
            FogMost = light.FogMost,
            SkyHeight = light.SkyHeight,
            DiscPlace = light.DiscPlace - Ahead,
            DiscRadius = light.DiscRadius,
            MinFogStartDistance = MapCamera?.MinFogStartDistance ?? before.MinFogStartDistance,
            MaxFogStartDistance = MapCamera?.MaxFogStartDistance ?? before.MaxFogStartDistance,
            MinFogEndDistance = MapCamera?.MinFogEndDistance ?? before.MinFogEndDistance,
            MaxFogEndDistance = MapCamera?.MaxFogEndDistance ?? before.MaxFogEndDistance,
        };
        _ = name switch
        {
            DayString => DaySettings = tuned,
            DuskOrDawnString => DuskOrDawnSettings = tuned,
            NightString => NightSettings = tuned,
            _ => HolidayEventSettings = tuned,
        };
    }

    public void RevertSettings(string name) => Apply(GetSettingsByTimeOfDay(name)!);

    public void SetVisible(bool visible)
    {
        foreach (var part in Scenery)
            part.Active = visible;
    }

    protected override void OnCreate()
    {
        var ged = Ged.Instance;
        _dayStartThreshold = ged.GetConfig<float>("Map.Environment.DayStartThreshold");
        _dayEndThreshold = ged.GetConfig<float>("Map.Environment.DayEndThreshold");
        _sunRiseThreshold = ged.GetConfig<float>("Map.Environment.SunriseThreshold");
        _sunSetThreshold = ged.GetConfig<float>("Map.Environment.SunsetThreshold");
    }

    protected override void OnFrame()
    {
        if (_changed >= 1 || _currentSettings == null)
            return;
        _changed = MathF.Min(_changed + World.Clock.Delta / ChangeSeconds, 1);
        foreach ((var material, var color) in _currentSettings.Inks)
            material.Color = Color.Lerp(_from[material], color, _changed);
    }

    protected override void OnLateFrame()
    {
        var light = World.Use<WorldLight>();
        // Other places have a sun of their own.
        if (_currentSettings != null && light.DiscPlace == _disc)
            light.DiscPlace = _disc = _currentSettings.DiscPlace + Ahead;
    }

    private string GetTimeOfDay(float elevation)
    {
        if (_sunRiseThreshold < 0 && elevation > 360 + _sunRiseThreshold)
            return DuskOrDawnString;
        if (elevation > _sunSetThreshold)
            return NightString;
        if (elevation > _dayEndThreshold)
            return DuskOrDawnString;
        if (elevation > _dayStartThreshold)
            return DayString;
        return elevation > _sunRiseThreshold ? DuskOrDawnString : NightString;
    }

    private void Show(string name, MapTimeOfDayEnvironmentSettings? settings)
    {
        World.Use<Preferences>().Set(Preference, name);
        if (settings != null)
            Apply(settings);
    }

    private void Apply(MapTimeOfDayEnvironmentSettings settings)
    {
        var first = _currentSettings == null;
        _currentSettings = settings;
        var light = World.Use<WorldLight>();
        light.Turn(settings.Light, first ? 0 : ChangeSeconds);
        (light.AmbientScale, light.FogMost, light.SkyHeight) = (1, settings.FogMost, settings.SkyHeight);
        light.Snow = SnowfallController.Lying;
        light.Close = CloseLight.None with { FigureGlow = settings.FigureGlow };
        light.DiscPlace = _disc = settings.DiscPlace + Ahead;
        light.DiscRadius = settings.DiscRadius;
        foreach ((var material, var color) in settings.Inks)
        {
            if (first)
                material.Color = color;
            _from[material] = material.Color;
        }

        _changed = first ? 1 : 0;
        if (MapCamera == null)
            return;
        MapCamera.MaxFogEndDistance = settings.MaxFogEndDistance;
        MapCamera.MaxFogStartDistance = settings.MaxFogStartDistance;
        MapCamera.MinFogEndDistance = settings.MinFogEndDistance;
        MapCamera.MinFogStartDistance = settings.MinFogStartDistance;
    }
}
