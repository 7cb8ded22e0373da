namespace Korvane.Engine;

using System.Numerics;

/// <summary>The light of a time of day: one sun, three colours of ambient light, fog and a sky.</summary>
public sealed record LightPalette
{
    /// <summary>Points towards the sun, from which shadows fall. The disc in the sky stands where <see cref="WorldLight"/> says.</summary>
    public required Vector3 ToSun { get; init; }

    public required Color Sun { get; init; }

    /// <summary>The light that falls on faces looking up, to the side and down.</summary>
    public required Color AmbientUp { get; init; }
    public required Color AmbientSide { get; init; }
    public required Color AmbientDown { get; init; }

    /// <summary>What a shadow multiplies the ground by.</summary>
    public required Color Shadow { get; init; }

    public required Color Fog { get; init; }

    /// <summary>The sky from its top to the horizon, at the heights given by <see cref="SkyStops"/>.</summary>
    public required Color SkyTop { get; init; }
    public required Color SkyUpper { get; init; }
    public required Color SkyLower { get; init; }
    public required Color SkyHorizon { get; init; }

    /// <summary>Where the upper and the lower colour stand, as shares of the way down to the horizon.</summary>
    public required Vector2 SkyStops { get; init; }

    public required Color Disc { get; init; }

    public static LightPalette Lerp(LightPalette a, LightPalette b, float t) => t <= 0 ? a : t >= 1 ? b : new()
    {
        ToSun = Vector3.Normalize(Vector3.Lerp(Vector3.Normalize(a.ToSun), Vector3.Normalize(b.ToSun), t)),
        Sun = Color.Lerp(a.Sun, b.Sun, t),
        AmbientUp = Color.Lerp(a.AmbientUp, b.AmbientUp, t),
        AmbientSide = Color.Lerp(a.AmbientSide, b.AmbientSide, t),
        AmbientDown = Color.Lerp(a.AmbientDown, b.AmbientDown, t),
        Shadow = Color.Lerp(a.Shadow, b.Shadow, t),
        Fog = Color.Lerp(a.Fog, b.Fog, t),
        SkyTop = Color.Lerp(a.SkyTop, b.SkyTop, t),
        SkyUpper = Color.Lerp(a.SkyUpper, b.SkyUpper, t),
        SkyLower = Color.Lerp(a.SkyLower, b.SkyLower, t),
        SkyHorizon = Color.Lerp(a.SkyHorizon, b.SkyHorizon, t),
        SkyStops = Vector2.Lerp(a.SkyStops, b.SkyStops, t),
        Disc = Color.Lerp(a.Disc, b.Disc, t),
    };
}
