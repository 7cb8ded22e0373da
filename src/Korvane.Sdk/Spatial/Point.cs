namespace Korvane.Sdk.Spatial;

/// <summary>A place on earth as GeoJSON writes it: longitude first.</summary>
public sealed class Point : IEquatable<Point>
{
    public string type = "Point";

    public double[] coordinates;

    public Point()
        : this(0, 0)
    {
    }

    public Point(double longitude, double latitude) => coordinates = [longitude, latitude];

    public bool Equals(Point? other) =>
        other != null && coordinates[0] == other.coordinates[0] && coordinates[1] == other.coordinates[1];

    public override bool Equals(object? obj) => Equals(obj as Point);

    public override int GetHashCode() => HashCode.Combine(coordinates[0], coordinates[1]);
}
