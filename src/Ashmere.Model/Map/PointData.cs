namespace Ashmere.Model;

/// <summary>A point of a region's outline: longitude and latitude in degrees.</summary>
public sealed class PointData
{
    public double x;
    public double y;

    public PointData() { }

    public PointData(double x, double y)
    {
        this.x = x;
        this.y = y;
    }

    public override int GetHashCode() => (int)(x * 10000000) ^ (int)(y * 100000000);
}
