namespace Ashmere.Content.Environments;

/// <summary>A time of day: its light, and the colours that ground and buildings take in it.</summary>
public sealed record Daylight
{
    public static readonly Daylight Day = new()
    {
        Name = "Day",
        Light = new LightPalette
        {
            ToSun = new Vector3(-0.6f, 0.6f, -0.35f),
            Sun = new Color(0.78f, 0.72f, 0.58f),
            AmbientUp = new Color(0.56f, 0.62f, 0.62f),
            AmbientSide = new Color(0.49f, 0.5f, 0.48f),
            AmbientDown = new Color(0.42f, 0.38f, 0.34f),
            Shadow = new Color(0.66f, 0.72f, 0.76f),
            Fog = Color.Hex("#EFE6C6"),
            SkyTop = Color.Hex("#5FA9B8"),
            SkyUpper = Color.Hex("#B9D6C4"),
            SkyLower = Color.Hex("#D8E0C6"),
            SkyHorizon = Color.Hex("#F6EAC8"),
            SkyStops = new Vector2(0.5f, 0.75f),
            Disc = Color.Hex("#FFF6DC"),
        },
        Ground = Color.Hex("#A9B384"),
        Park = Color.Hex("#86A565"),
        Road = Color.Hex("#F3E8CB"),
        Water = Color.Hex("#56B3AC"),
        Wall = Color.Hex("#E9DABB"),
        Roof = Color.Hex("#F6EDD7"),
        Distance = Color.Hex("#4E8C8C"),
    };

    public static readonly Daylight Dusk = new()
    {
        Name = "Dusk",
        HasLamps = true,
        Light = new LightPalette
        {
            ToSun = new Vector3(-0.78f, 0.36f, -0.16f),
            Sun = new Color(0.86f, 0.5f, 0.26f),
            AmbientUp = new Color(0.56f, 0.6f, 0.66f),
            AmbientSide = new Color(0.48f, 0.48f, 0.56f),
            AmbientDown = new Color(0.4f, 0.36f, 0.46f),
            Shadow = new Color(0.56f, 0.6f, 0.74f),
            Fog = Color.Hex("#F3A36C"),
            SkyTop = Color.Hex("#27485A"),
            SkyUpper = Color.Hex("#A6606A"),
            SkyLower = Color.Hex("#F08A55"),
            SkyHorizon = Color.Hex("#FFC27A"),
            SkyStops = new Vector2(0.45f, 0.8f),
            Disc = Color.Hex("#FFE7A8"),
        },
        Ground = Color.Hex("#7C9C8C"),
        Park = Color.Hex("#5F8E6C"),
        Road = Color.Hex("#F2E2C0"),
        Water = Color.Hex("#3F9AA2"),
        Wall = Color.Hex("#E6D2B2"),
        Roof = Color.Hex("#EFE0C2"),
        Distance = Color.Hex("#8A4A63"),
    };

    public static readonly Daylight Night = new()
    {
        Name = "Night",
        IsNight = true,
        HasLamps = true,
        Light = new LightPalette
        {
            ToSun = new Vector3(0.72f, 0.5f, 0.1f),
            Sun = new Color(0.34f, 0.5f, 0.58f),
            AmbientUp = new Color(0.28f, 0.38f, 0.48f),
            AmbientSide = new Color(0.2f, 0.28f, 0.37f),
            AmbientDown = new Color(0.14f, 0.18f, 0.24f),
            Shadow = new Color(0.62f, 0.68f, 0.78f),
            Fog = Color.Hex("#23525C"),
            SkyTop = Color.Hex("#0C1A24"),
            SkyUpper = Color.Hex("#17384A"),
            SkyLower = Color.Hex("#23515E"),
            SkyHorizon = Color.Hex("#2F6A72"),
            SkyStops = new Vector2(0.6f, 0.8f),
            Disc = Color.Hex("#E6F0DC"),
        },
        Ground = Color.Hex("#5F7A70"),
        Park = Color.Hex("#47705C"),
        Road = Color.Hex("#A9B9A6"),
        Water = Color.Hex("#2E7C8A"),
        Wall = Color.Hex("#A3B0AA"),
        Roof = Color.Hex("#BECABF"),
        Distance = Color.Hex("#0E2A36"),
    };

    /// <summary>Dusk over snow, with lanterns in the windows. It suits a fight at any hour.</summary>
    public static readonly Daylight Holiday = Dusk with
    {
        Name = "Holiday",
        Light = Dusk.Light with { AmbientUp = new Color(0.76f, 0.84f, 0.96f) },
        Ground = Color.Hex("#C9D6D0"),
        Park = Color.Hex("#C9D6D0"),
    };

    public required string Name { get; init; }

    /// <summary>Signs are light on dark.</summary>
    public bool IsNight { get; init; }

    /// <summary>Windows are lit.</summary>
    public bool HasLamps { get; init; }

    public required LightPalette Light { get; init; }
    public required Color Ground { get; init; }
    public required Color Park { get; init; }
    public required Color Road { get; init; }
    public required Color Water { get; init; }
    public required Color Wall { get; init; }
    public required Color Roof { get; init; }

    /// <summary>What hills and towers on the horizon fade from.</summary>
    public required Color Distance { get; init; }
}
