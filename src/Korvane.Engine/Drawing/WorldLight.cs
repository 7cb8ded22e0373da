namespace Korvane.Engine;

using System.Numerics;

/// <summary>The light, the air and the sky of the whole world.</summary>
public sealed class WorldLight : WorldService
{
    private static readonly LightPalette s_plain = new()
    {
        ToSun = new Vector3(-0.4f, 0.75f, -0.5f),
        Sun = new Color(0.6f, 0.6f, 0.6f),
        AmbientUp = new Color(0.6f, 0.6f, 0.6f),
        AmbientSide = new Color(0.5f, 0.5f, 0.5f),
        AmbientDown = new Color(0.4f, 0.4f, 0.4f),
        Shadow = new Color(0.7f, 0.7f, 0.7f),
        Fog = new Color(0.8f, 0.8f, 0.8f),
        SkyTop = new Color(0.5f, 0.6f, 0.7f),
        SkyUpper = new Color(0.6f, 0.7f, 0.75f),
        SkyLower = new Color(0.7f, 0.75f, 0.8f),
        SkyHorizon = new Color(0.8f, 0.8f, 0.8f),
        SkyStops = new Vector2(0.35f, 0.7f),
        Disc = Color.White,
    };

    private LightPalette _from = s_plain, _to = s_plain;
    private float _seconds, _passed;

    /// <summary>The light as it is now, also halfway from one time of day to the next.</summary>
    public LightPalette Palette { get; private set; } = s_plain;

    /// <summary>Brightens or darkens the ambient light of the palette.</summary>
    public float AmbientScale { get; set; } = 1;

    /// <summary>The distances at which the air begins to hide things, and at which it hides them as much as it ever does.</summary>
    public float FogStart { get; set; } = 60;
    public float FogEnd { get; set; } = 400;

    /// <summary>How much the air hides at most, from 0 to 1.</summary>
    public float FogMost { get; set; } = 1;

    /// <summary>From 0 to 1: it lies on every <see cref="Material"/> that keeps some.</summary>
    public float Snow { get; set; }

    /// <summary>How much of its colours the world has lost on the screen, from 0 to 1.</summary>
    public float Greyness { get; set; }

    public CloseLight Close { get; set; } = CloseLight.None;

    /// <summary>How many degrees above the horizon the sky has reached its top colour.</summary>
    public float SkyHeight { get; set; } = 30;

    /// <summary>Where the sun's disc stands: degrees clockwise from north and above the horizon.</summary>
    public Vector2 DiscPlace { get; set; } = new(0, 8);

    /// <summary>In degrees.</summary>
    public float DiscRadius { get; set; } = 7;

    /// <summary>The air that a camera looks through.</summary>
    public (float Start, float End, float Most) AirOf(Camera camera) => camera.Air ?? (FogStart, FogEnd, FogMost);

    /// <summary>Changes to another time of day, at once or smoothly.</summary>
    public void Turn(LightPalette palette, float seconds = 0)
    {
        (_from, _to, _seconds, _passed) = (Palette, palette, seconds, 0);
        if (seconds <= 0)
            Palette = palette;
    }

    protected internal override void OnAttach() => World.Every(FramePhase.LateComponents, Advance);

    private void Advance()
    {
        if (_passed >= _seconds)
            return;
        _passed += World.Clock.Delta;
        Palette = LightPalette.Lerp(_from, _to, _passed / _seconds);
    }
}
