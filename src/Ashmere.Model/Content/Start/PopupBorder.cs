namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>The margins that popups keep from the screen edges on one kind of device.</summary>
public sealed class PopupBorder : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Measure from the screen's safe area instead of the full screen.</summary>
    public bool UseSafeArea { get; set; }

    /// <summary>The margins are fractions of the area's width and height instead of pixels.</summary>
    public bool UsePercentage { get; set; }

    public FixedPoint Left { get; set; }

    public FixedPoint Bottom { get; set; }

    public FixedPoint Right { get; set; }

    public FixedPoint Top { get; set; }
}
