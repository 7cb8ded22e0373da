namespace Ashmere.Map.Features;

using Box = (double MinX, double MinY, double MaxX, double MaxY);
using Point = (double X, double Y);

/// <summary>
/// Where water reaches the border of an extract, it goes on: its shores lead outwards in long bends that never meet, and far out
/// another coast begins. A place out there is told by its distance from the border and its way around it.
/// </summary>
internal sealed class OpenWater
{
    /// <summary>In metres. The coast on the far side has bays that reach deeper.</summary>
    private const double Least = 5200, Bays = 1300;

    /// <summary>In metres, between two corners of a shore.</summary>
    private const double Step = 90, FarStep = 200;

    /// <summary>In metres, and in sides of the border: what is narrower where it leaves the map is a river and keeps its width.</summary>
    private const double WidestRiver = 300, LargestShare = 0.5;

    private readonly Box _bounds;
    private readonly double _metre;

    public OpenWater(Box bounds)
    {
        _bounds = bounds;
        _metre = Mercator.UnitsPerMetre(Mercator.ToCoordinates(0, Math.Abs(bounds.MinY) > Math.Abs(bounds.MaxY) ? bounds.MinY : bounds.MaxY).Latitude);
        Far = Around(Least + Bays);
    }

    /// <summary>No water goes on beyond it.</summary>
    public Box Far { get; }

    /// <summary>The coast on the far side all around.</summary>
    public List<Point> Whole
    {
        get
        {
            var outline = new List<Point>();
            AddFarCoast(outline, 0, 4);
            return outline;
        }
    }

    /// <summary>Ways from the ends of shores to the far border, two for each shore: from its first point and from its last.</summary>
    public List<List<Point>> LeadOut(List<List<Point>> shores)
    {
        var ends = shores.ConvertAll(s => (First: Find(s[0]), Last: Find(s[^1])));
        // Along the border water lies between the end of a shore and the beginning of the next, clockwise.
        double[] first = new double[ends.Count], last = new double[ends.Count];
        for (var i = 0; i < ends.Count; i++)
        {
            var next = Enumerable.Range(0, ends.Count).MinBy(j => Coast.Ahead(ends[i].Last.Along, ends[j].First.Along));
            var width = Coast.Ahead(ends[i].Last.Along, ends[next].First.Along);
            if (width < LargestShare && width * Side(ends[i].Last.Along, 0) < WidestRiver)
                (last[i], first[next]) = (width / 2, -width / 2);
        }

        return [.. ends.SelectMany((e, i) => new[] { Lead(e.First, first[i]), Lead(e.Last, last[i]) })];
    }

    /// <summary>The way on for a river that ends at a point.</summary>
    public List<Point> LeadOut(Point end) => Lead(Find(end), 0);

    /// <summary>Whether an area of water goes on as far as any.</summary>
    public bool Reaches(List<Point> water) => Coast.LeadsOut(water, Around(Least));

    /// <summary>How wide a river is between its banks where it runs from one point to the next, in metres.</summary>
    public float FindWidth(Point from, Point to, List<Point> banks)
    {
        // Rivers are drawn in pieces, and each ends in a line from bank to bank, so only what lies to the left and right counts.
        double x = to.X - from.X, y = to.Y - from.Y, reach = WidestRiver * _metre / Math.Sqrt(x * x + y * y);
        Point middle = ((from.X + to.X) / 2, (from.Y + to.Y) / 2);
        return (float)(WidestRiver * (Measure(reach) + Measure(-reach)));

        double Measure(double side) => Shapes.FindCrossings(middle, (middle.X - y * side, middle.Y + x * side), banks).DefaultIfEmpty(0).Min();
    }

    /// <summary>Adds the coast on the far side, from one place on its border clockwise.</summary>
    public void AddFarCoast(List<Point> outline, double from, double way)
    {
        var steps = (int)Math.Ceiling(Math.Max(Far.MaxX - Far.MinX, Far.MaxY - Far.MinY) / _metre / FarStep);
        for (var step = (int)Math.Floor(from * steps) + 1; step < (from + way) * steps; step++)
        {
            (var x, var y) = Coast.At(step / (double)steps % 4, Far);
            var bay = PlaceNumbers.Noise(x / _metre / 900, y / _metre / 900, 71) * 0.8 + PlaceNumbers.Noise(x / _metre / 300, y / _metre / 300, 72) * 0.2;
            outline.Add(Coast.At(step / (double)steps % 4, Around(Least + Bays * bay)));
        }
    }

    /// <param name="end">Where to begin.</param>
    /// <param name="before">How much of the way around lies between the end and the middle of its river.</param>
    private List<Point> Lead((double Along, double Distance) end, double before)
    {
        var way = new List<Point>();
        for (var distance = end.Distance; distance < Least + Bays;)
        {
            if (distance == 0)
                way.Add(Coast.At(end.Along, _bounds));
            distance = Math.Min(distance + Step, Least + Bays);
            var kept = Side(end.Along, end.Distance) / Side(end.Along, distance);
            way.Add(Coast.At(end.Along + before * (1 - kept) + Sway(distance), Around(distance)));
        }

        return way;
    }

    private (double Along, double Distance) Find(Point p)
    {
        var distance = Math.Max(0, Math.Max(Math.Max(_bounds.MinX - p.X, p.X - _bounds.MaxX), Math.Max(_bounds.MinY - p.Y, p.Y - _bounds.MaxY)) / _metre);
        return (Coast.Along(p, Around(distance)) - Sway(distance), distance);
    }

    /// <summary>In parts of a side. All that leads outwards sways alike, so it never meets.</summary>
    private double Sway(double distance)
    {
        var metres = 520 * (PlaceNumbers.Noise(distance / 1100, 0, 73) - PlaceNumbers.Noise(0, 0, 73))
            + 110 * (PlaceNumbers.Noise(distance / 330, 0, 74) - PlaceNumbers.Noise(0, 0, 74));
        return metres / Math.Max(Side(0, distance), Side(1, distance));
    }

    /// <summary>How long a side of the border is, so many metres outside.</summary>
    private double Side(double along, double distance)
    {
        var box = Around(distance);
        return ((int)Math.Floor(along) % 2 == 0 ? box.MaxX - box.MinX : box.MaxY - box.MinY) / _metre;
    }

    private Box Around(double metres) =>
        (_bounds.MinX - metres * _metre, _bounds.MinY - metres * _metre, _bounds.MaxX + metres * _metre, _bounds.MaxY + metres * _metre);
}
