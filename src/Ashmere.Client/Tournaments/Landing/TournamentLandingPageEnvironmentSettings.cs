/*
 * Holds the values of one look and converts them to and from a single line of 81 comma-separated
 * columns. TryParse checks the line against a pattern, then Exchange walks through the fields in a
 * fixed order with a Columns object; ToCSV runs the same walk. Whether Columns was given texts
 * decides if a field is read or written, so both directions share one order. Pattern and Exchange
 * have to change together, and lines already stored depend on both.
 */
namespace Ashmere.UX;

using System.Text.RegularExpressions;

/// <summary>
/// How a cup looks: its light, its sky and what stands under it. Designers keep it as one line of text in the game data, so
/// that a new cup can have a look of its own without a new build.
/// </summary>
public sealed partial class TournamentLandingPageEnvironmentSettings
{
    /// <summary>
    /// The initial values here and below serve a new instance only: a line that parses replaces
    /// every one of them.
    /// </summary>
    public Color FogColor = new(0.2f, 0.106f, 0.141f);

    /// <summary>The light that falls on faces looking up, to the side and down.</summary>
    public Color SkyColor = new(0.961f, 0.812f, 0.651f), EquatorColor = new(0.612f, 0.506f, 0.565f), GroundColor = new(0.094f, 0.098f, 0.102f);

    /// <summary>The sun on the team, and where it shines to.</summary>
    public Color DirectionalLightColor = new(1, 0.702f, 0.486f);
    public Quaternion DirectionalLightQuaternion = Angles.ToRotation(37.0021f, 252.2479f, 308.2962f);
    public float DirectionalLightIntensity = 1.75f;
    public float FogStartDistance = 4.8f, FogEndDistance = 65.5f;

    public Color CloudTopColor = new(0.192f, 0.192f, 0.376f), CloudBottomColor = new(1, 0.396f, 0.271f);
    public Vector4 MainTexScaleOffset = new(0.32f, 0.28f, 0, 0);
    public float ScrollSpeed = 0.015f, SecondaryTileSize = 1.26f, SecondaryTileSpeed = 0.03f, AlphaIntensity = 2.21f, Cutoff = 0.088f;
    public Color RimLightColor = new(0.851f, 0.384f, 0.118f);
    public float RimLightStart = -1.13f, RimLightEnd = 0.48f, RimLightOffsetX, RimLightOffsetY = -0.015f;

    /// <summary>The sky, and how far up each colour stands, from 0 at the horizon to 1.</summary>
    public Color SkyTopColor = new(0.118f, 0.173f, 0.31f), SkyMiddleColor = new(0.424f, 0.294f, 0.416f), SkyBottomColor = new(1, 0.443f, 0.157f);
    public float SkyTopPosition = 0.98f, SkyMiddlePosition = 0.453f, SkyBottomPosition = -0.01f;

    /// <summary>The disc: its width and height, and its place beside and above the middle of the horizon.</summary>
    public Color SunColor = new(1, 0.639f, 0.4f);
    public Vector4 SunScaleOffset = new(1.5f, 1.5f, 0.76f, 0.1f);
    /// <summary>
    /// SunIsMoon is a float and travels among the numbers, not as a flag.
    /// </summary>
    public float SunSize = 0.153f, SunIsMoon;
    public Vector4 MoonRemapInOut = new(0, 1, 0, 1);
    public float Stars = 1, StarsHorizonFade = 0.608f;

    public Color SkylineColor = new(0.671f, 0.239f, 0), SkylineFogColor = new(0.188f, 0.043f, 0.118f);
    public float SkylineFogStart = 0.18f, SkylineFogEnd = 3.1f, SkylineCutoff = 0.714f;
    public Vector4 SkylineScaleOffset = new(0.98f, 0.98f, 0, 0.015f);

    public Color SmokeColor = new(0.886f, 0.659f, 0.529f);
    public Vector3 SmokePosition = new(-0.32f, 2.869f, 4.841f), SmokeScale = new(0.6135f, 0.0116f, 0.2332f);
    public Quaternion SmokeQuaternion = Angles.ToRotation(68.3066f, 181.4003f, 0.5378f);

    public bool SunGlowIsEnabled = true;
    public Color SunGlowColor = new(0.631f, 0.29f, 0.094f);
    public Vector3 SunGlowPosition = new(2.43f, 0.37f, 0.52f), SunGlowScale = new(23.3406f, 18.9507f, 4.268f);
    public Quaternion SunGlowQuaternion = Angles.ToRotation(287.5525f, 196.3443f, 10.1197f);

    public Color RotlingAmbient = new(0.471f, 0.361f, 0.4f), CombatBackgroundColor = new(0.518f, 0, 0.125f);

    /// <summary>Numbers of effects, from 1; 0 is none.</summary>
    public int FirstParticleEffect, SecondParticleEffect, ThirdParticleEffect;

    /// <summary>All or nothing: a line that can't be read gives the other settings.</summary>
    public static bool TryParse(string? text, TournamentLandingPageEnvironmentSettings defaultSettings, out TournamentLandingPageEnvironmentSettings settings)
    {
        // Set first, so that each early return hands back the caller's own default object.
        settings = defaultSettings;
        if (text == null || !Line().IsMatch(text))
            return false;
        // Values go into a fresh object, so a column that fails halfway leaves the defaults
        // untouched.
        var read = new TournamentLandingPageEnvironmentSettings();
        var columns = new Columns(text.Trim().Split(','));
        read.Exchange(columns);
        // Asked only once all columns are read, as a failed column doesn't stop the walk.
        if (columns.HasFailed)
            return false;
        settings = read;
        return true;
    }

    public string ToCSV()
    {
        // No texts means that the columns are written.
        var columns = new Columns(null);
        Exchange(columns);
        return columns.ToString();
    }

    /// <summary>
    /// Stands for 59 numbers, one colour of eight hex digits, 17 of six, a flag and three counts.
    /// Numbers need a digit before the point and take no exponent, so 0.5 passes but .5 and 5e-1
    /// don't. White space may lead the line but not end it, not even as a line break.
    /// </summary>
    [GeneratedRegex(@"^\s*((?:-?\d+(?:\.\d+)?,){59})([0-9A-Fa-f]{8}),((?:[0-9A-Fa-f]{6},){17})(0|1),((?:\d+,?){3})\z")]
    private static partial Regex Line();

    /// <summary>Every value in its place, for both ways.</summary>
    private void Exchange(Columns line)
    {
        // The order of these calls is the format. Swapping two numbers would still match the
        // pattern and read existing lines into the wrong fields without any warning.
        line.Numbers(ref MainTexScaleOffset);
        line.Numbers(ref SunScaleOffset);
        line.Numbers(ref MoonRemapInOut);
        line.Numbers(ref SkylineScaleOffset);
        // A rotation takes three columns, its angles, and not the four parts of the quaternion.
        line.Turn(ref DirectionalLightQuaternion);
        line.Turn(ref SmokeQuaternion);
        line.Turn(ref SunGlowQuaternion);
        line.Numbers(ref SmokePosition);
        line.Numbers(ref SmokeScale);
        line.Numbers(ref SunGlowPosition);
        line.Numbers(ref SunGlowScale);
        // These 22 single numbers complete the 59 of the pattern: 16 come from the four Vector4
        // values, 9 from the rotations and 12 from the four Vector3 values.
        line.Number(ref DirectionalLightIntensity);
        line.Number(ref FogStartDistance);
        line.Number(ref FogEndDistance);
        line.Number(ref ScrollSpeed);
        line.Number(ref SecondaryTileSize);
        line.Number(ref SecondaryTileSpeed);
        line.Number(ref AlphaIntensity);
        line.Number(ref Cutoff);
        line.Number(ref RimLightStart);
        line.Number(ref RimLightEnd);
        line.Number(ref RimLightOffsetX);
        line.Number(ref RimLightOffsetY);
        line.Number(ref SkyTopPosition);
        line.Number(ref SkyMiddlePosition);
        line.Number(ref SkyBottomPosition);
        line.Number(ref SunSize);
        line.Number(ref SunIsMoon);
        line.Number(ref Stars);
        line.Number(ref StarsHorizonFade);
        line.Number(ref SkylineFogStart);
        line.Number(ref SkylineFogEnd);
        line.Number(ref SkylineCutoff);
        // The one colour with alpha has to lead the colours, because the pattern expects its eight
        // digits before the 17 of six.
        line.Ink(ref SunGlowColor, withAlpha: true);
        line.Ink(ref FogColor);
        line.Ink(ref SkyColor);
        line.Ink(ref EquatorColor);
        line.Ink(ref GroundColor);
        line.Ink(ref DirectionalLightColor);
        line.Ink(ref CloudTopColor);
        line.Ink(ref CloudBottomColor);
        line.Ink(ref RimLightColor);
        line.Ink(ref SkyTopColor);
        line.Ink(ref SkyMiddleColor);
        line.Ink(ref SkyBottomColor);
        line.Ink(ref SunColor);
        line.Ink(ref SkylineColor);
        line.Ink(ref SkylineFogColor);
        line.Ink(ref SmokeColor);
        line.Ink(ref RotlingAmbient);
        line.Ink(ref CombatBackgroundColor);
        line.Flag(ref SunGlowIsEnabled);
        line.Count(ref FirstParticleEffect);
        line.Count(ref SecondParticleEffect);
        line.Count(ref ThirdParticleEffect);
    }

    /// <summary>Reads values from texts one after the other, or collects them as texts.</summary>
    private sealed class Columns(string[]? texts)
    {
        /// <summary>
        /// Filled only when writing; ToString joins it.
        /// </summary>
        private readonly List<string> _written = [];
        /// <summary>
        /// Index of the next text to read. It moves on even when a text can't be parsed, so later
        /// fields keep their columns.
        /// </summary>
        private int _next;

        /// <summary>
        /// Once true it stays true, as each read only adds to it with |=.
        /// </summary>
        public bool HasFailed { get; private set; }

        public void Number(ref float value)
        {
            if (texts == null)
                _written.Add(value.ToMaxFourDecimalsString());
            else
                HasFailed |= !CSVExtensions.TryParseFloat(texts[_next++], out value);
        }

        public void Numbers(ref Vector3 value)
        {
            Number(ref value.X);
            Number(ref value.Y);
            Number(ref value.Z);
        }

        public void Numbers(ref Vector4 value)
        {
            Number(ref value.X);
            Number(ref value.Y);
            Number(ref value.Z);
            Number(ref value.W);
        }

        public void Turn(ref Quaternion value)
        {
            // Serves both directions. When writing, the angles of the value go out; when reading,
            // the texts replace them. The value is then rebuilt from the angles, so ToCSV also
            // assigns the rotation anew, equal up to rounding.
            var angles = Angles.FromRotation(value);
            Numbers(ref angles);
            value = Angles.ToRotation(angles);
        }

        public void Ink(ref Color value, bool withAlpha = false)
        {
            // The alpha choice matters only for writing; when reading, the pattern has already
            // settled how many digits stand in each column.
            if (texts == null)
                _written.Add(withAlpha ? value.ToRgbaHexString() : value.ToRgbHexString());
            else
                HasFailed |= !Color.TryHex(texts[_next++], out value);
        }

        public void Flag(ref bool value)
        {
            // Reading can't fail here, since the pattern lets only 0 or 1 through.
            if (texts == null)
                _written.Add(value.ToIntString());
            else
                value = texts[_next++] == "1";
        }

        public void Count(ref int value)
        {
            // The sign is dropped because the pattern allows only digits for counts: -2 is written
            // as 2.
            if (texts == null)
                _written.Add(Math.Abs(value).ToString(System.Globalization.CultureInfo.InvariantCulture));
            else
                HasFailed |= !CSVExtensions.TryParseInt(texts.ElementAtOrDefault(_next++), out value);
        }

        public override string ToString() => string.Join(',', _written);
    }
}
