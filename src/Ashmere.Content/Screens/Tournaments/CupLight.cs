namespace Ashmere.Content.Screens;

/// <summary>What the settings of a cup mean for its picture, and those that every cup can have.</summary>
internal static class CupLight
{
    /// <summary>Behind the skyline, and before the team.</summary>
    private static readonly Vector3 s_toSun = new(-0.35f, 0.35f, 0.75f), s_toSunOfTeam = new(-0.62f, 0.5f, -0.6f);

    public static readonly TournamentLandingPageEnvironmentSettings Dusk = Make(Daylight.Dusk, settings =>
    {
        settings.FirstParticleEffect = CupAir.NumberOf("Sparks");
        settings.SunScaleOffset = new(1, 1, 0, 6.2f);
        settings.SunSize = 8.6f;
        settings.SunGlowColor = ShoreInks.Glare;
        (settings.CloudBottomColor, settings.SkylineColor, settings.SkylineFogColor) = (ShoreInks.FarHills, ShoreInks.Hills, ShoreInks.Air);
        settings.DirectionalLightColor = new(0.92f, 0.62f, 0.36f);
        (settings.SkyColor, settings.EquatorColor, settings.GroundColor) = (new(0.62f, 0.62f, 0.66f), new(0.5f, 0.46f, 0.5f), new(0.44f, 0.36f, 0.42f));
    });

    public static readonly TournamentLandingPageEnvironmentSettings Day = Make(Daylight.Day, settings =>
    {
        settings.FirstParticleEffect = CupAir.NumberOf("Thistledown");
        settings.SunScaleOffset = new(1, 1, -3.4f, 9.6f);
        settings.SunSize = 5.4f;
        settings.SunGlowColor = Color.Hex("#FFFDF0");
        (settings.CloudBottomColor, settings.SkylineColor, settings.SkylineFogColor) = (Color.Hex("#B9D0BE"), Color.Hex("#8FB6A4"), Color.Hex("#CFE0CC"));
        settings.DirectionalLightColor = new(0.82f, 0.76f, 0.62f);
        (settings.SkyColor, settings.EquatorColor, settings.GroundColor) = (new(0.62f, 0.66f, 0.66f), new(0.52f, 0.54f, 0.53f), new(0.44f, 0.42f, 0.4f));
    });

    public static readonly TournamentLandingPageEnvironmentSettings Night = Make(Daylight.Night, settings =>
    {
        settings.FirstParticleEffect = CupAir.NumberOf("Fireflies");
        settings.SunScaleOffset = new(1, 1, 4.6f, 9.4f);
        settings.SunSize = 5;
        settings.SunIsMoon = 1;
        settings.SunGlowColor = Color.Hex("#BFE0D8");
        (settings.CloudBottomColor, settings.SkylineColor, settings.SkylineFogColor) = (Color.Hex("#2B5F6B"), Color.Hex("#214E5A"), Color.Hex("#2A5D69"));
        settings.DirectionalLightColor = new(0.56f, 0.7f, 0.74f);
        (settings.SkyColor, settings.EquatorColor, settings.GroundColor) = (new(0.6f, 0.7f, 0.76f), new(0.52f, 0.6f, 0.66f), new(0.42f, 0.46f, 0.52f));
    });

    public static readonly TournamentLandingPageEnvironmentSettings Holiday = Make(Daylight.Night, settings =>
    {
        settings.FirstParticleEffect = CupAir.NumberOf("Snow");
        settings.SunScaleOffset = Night.SunScaleOffset;
        (settings.SunSize, settings.SunIsMoon, settings.SunGlowColor) = (Night.SunSize, 1, Colors.Lantern);
        (settings.CloudBottomColor, settings.SkylineColor, settings.SkylineFogColor) = (Color.Hex("#7F98A0"), Color.Hex("#5C7884"), Night.SkylineFogColor);
        (settings.DirectionalLightColor, settings.SkyColor, settings.EquatorColor, settings.GroundColor) = (
            Night.DirectionalLightColor, Night.SkyColor, Night.EquatorColor, Night.GroundColor);
    });

    public static LightPalette OfPlace(TournamentLandingPageEnvironmentSettings settings) => OfTeam(settings) with
    {
        ToSun = s_toSun,
        Sun = settings.DirectionalLightColor.Shade(0.92f),
        AmbientUp = settings.SkyColor.Shade(0.92f),
        AmbientSide = settings.EquatorColor,
        AmbientDown = settings.GroundColor.Shade(0.95f),
    };

    public static LightPalette OfTeam(TournamentLandingPageEnvironmentSettings settings) => new()
    {
        ToSun = -Vector3.Transform(Vector3.UnitZ, settings.DirectionalLightQuaternion),
        Sun = settings.DirectionalLightColor.Shade(settings.DirectionalLightIntensity),
        AmbientUp = settings.SkyColor,
        AmbientSide = settings.EquatorColor,
        AmbientDown = settings.GroundColor,
        Shadow = Daylight.Dusk.Light.Shadow,
        Fog = settings.FogColor,
        SkyTop = settings.SkyTopColor,
        SkyUpper = settings.SkyMiddleColor,
        SkyLower = settings.SkyBottomColor,
        SkyHorizon = settings.FogColor,
        SkyStops = new(1 - settings.SkyMiddlePosition, 1 - settings.SkyBottomPosition),
        Disc = settings.SunColor,
    };

    /// <summary>The light of the place as the water shows it.</summary>
    public static LightPalette OfMirror(TournamentLandingPageEnvironmentSettings settings, LightPalette light)
    {
        var water = Color.Lerp(settings.SkylineFogColor, settings.SkyTopColor, 0.5f);
        return light with
        {
            Fog = Color.Lerp(settings.SkylineFogColor, water, 0.4f),
            SkyHorizon = Color.Lerp(light.SkyHorizon, settings.SkylineFogColor, 0.5f),
            SkyLower = Color.Lerp(light.SkyLower, water, 0.4f),
            SkyUpper = Color.Lerp(light.SkyUpper, water, 0.5f),
            SkyTop = Color.Lerp(light.SkyTop, settings.SkyTopColor.Shade(0.7f), 0.6f),
            Disc = Color.Lerp(light.Disc, water, 0.5f),
        };
    }

    private static TournamentLandingPageEnvironmentSettings Make(Daylight time, Action<TournamentLandingPageEnvironmentSettings> finish)
    {
        var settings = new TournamentLandingPageEnvironmentSettings
        {
            FogColor = time.Light.Fog, SkyTopColor = time.Light.SkyTop, SkyMiddleColor = time.Light.SkyUpper, SkyBottomColor = time.Light.SkyLower,
            SkyMiddlePosition = 1 - time.Light.SkyStops.X, SkyBottomPosition = 1 - time.Light.SkyStops.Y, SunColor = time.Light.Disc,
            DirectionalLightIntensity = 1, DirectionalLightQuaternion = Angles.Look(-s_toSunOfTeam), FogStartDistance = 16, FogEndDistance = 130, RotlingAmbient = Color.White,
        };
        finish(settings);
        return settings;
    }
}
