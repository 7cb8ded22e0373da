namespace Ashmere.Map.Data;

using System.Globalization;

/// <summary>A box of latitudes and longitudes in degrees.</summary>
public readonly struct GeoRectangle(double north, double east, double south, double west)
{
    public readonly double North = north;
    public readonly double East = east;
    public readonly double South = south;
    public readonly double West = west;

    public override string ToString() =>
        string.Format(CultureInfo.InvariantCulture, "N {0:f4} E {1:f4} S {2:f4} W {3:f4}", North, East, South, West);
}
