namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>The values of one rotling type; the combat rules take the first row whose RotlingType matches.</summary>
public sealed class Rotling : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The type this row describes.</summary>
    public RotlingType RotlingType { get; set; }

    /// <summary>Multiplies the rotling's health.</summary>
    public FixedPoint HealthMultiplier { get; set; }

    /// <summary>Multiplies the rotling's damage.</summary>
    public FixedPoint DamageMultiplier { get; set; }

    /// <summary>The range from which a rotling's movement speed is drawn when it spawns.</summary>
    public FixedPoint MoveSpeedBaseMin { get; set; }
    public FixedPoint MoveSpeedBaseMax { get; set; }

    /// <summary>The highest movement speed after increases.</summary>
    public FixedPoint MoveSpeedMax { get; set; }

    /// <summary>
    /// Speed an attacking rotling gains each time it is hit; the result stays between MoveSpeedBaseMin and MoveSpeedMax
    /// (while crawling, between CrawlSpeedBaseMin and CrawlSpeedMax).
    /// </summary>
    public FixedPoint MoveSpeedIncreasePerShot { get; set; }

    /// <summary>The range of the crawling speed.</summary>
    public FixedPoint CrawlSpeedBaseMin { get; set; }
    public FixedPoint CrawlSpeedBaseMax { get; set; }

    /// <summary>The highest crawling speed after increases.</summary>
    public FixedPoint CrawlSpeedMax { get; set; }

    /// <summary>Blank-separated tag words.</summary>
    public string Tags { get; set; } = null!;
}
