namespace Ashmere.Map.Features;

using Ashmere.Map.Data;

/// <summary>
/// Finds out how far the data of an extract reach: over all that it claims, and where somebody has drawn something. Every tile
/// has 8 × 8 fields, one bit each.
/// </summary>
internal sealed class ExtractArea
{
    private const int Side = 8;

    /// <summary>In fields: what lies behind a narrower gap, such as a lawn between two streets, still belongs to the data.</summary>
    private const int Gap = 2;

    private static readonly double s_fieldSize = Mercator.TileSize(IFeatureSource.Zoom) / Side;
    private readonly int _firstColumn, _firstRow, _columns, _rows;
    private readonly bool[] _drawn;
    private bool[] _beyond = [];

    public ExtractArea(MapTile first, MapTile last)
    {
        (_firstColumn, _firstRow) = (first.X * Side, first.Y * Side);
        (_columns, _rows) = ((last.X - first.X + 1) * Side, (last.Y - first.Y + 1) * Side);
        _drawn = new bool[_columns * _rows];
    }

    /// <summary>Whether nothing has been drawn yet.</summary>
    public bool IsEmpty => !_drawn.Contains(true);

    /// <summary>The field of a place, counted from the north-west corner of the earth.</summary>
    public static (int Column, int Row) FieldAt(double x, double y)
    {
        var half = Mercator.TileSize(0) / 2;
        return ((int)Math.Floor((x + half) / s_fieldSize), (int)Math.Floor((half - y) / s_fieldSize));
    }

    public static MapTile TileOf((int Column, int Row) field) => new(IFeatureSource.Zoom, field.Column / Side, field.Row / Side);

    /// <summary>Whether a tile's bits hold a field.</summary>
    public static bool Has(ulong fields, (int Column, int Row) field) => (fields >> (field.Row % Side * Side + field.Column % Side) & 1) != 0;

    public void Fill((double MinX, double MinY, double MaxX, double MaxY) bounds)
    {
        (var left, var top) = FieldAt(bounds.MinX, bounds.MaxY);
        (var right, var bottom) = FieldAt(bounds.MaxX, bounds.MinY);
        for (var row = top; row <= bottom; row++)
            Array.Fill(_drawn, true, (row - _firstRow) * _columns + left - _firstColumn, right - left + 1);
    }

    public void Draw(List<(double X, double Y)> line)
    {
        for (var i = 0; i + 1 < line.Count; i++)
        {
            (var a, var b) = (line[i], line[i + 1]);
            var steps = (int)(Math.Max(Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y)) / s_fieldSize * 2) + 1;
            for (var step = 0; step <= steps; step++)
            {
                var t = (double)step / steps;
                (var column, var row) = FieldAt(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t);
                if (column >= _firstColumn && row >= _firstRow && column < _firstColumn + _columns && row < _firstRow + _rows)
                    _drawn[(row - _firstRow) * _columns + column - _firstColumn] = true;
            }
        }
    }

    /// <summary>To be called when all is drawn.</summary>
    public void Close()
    {
        var near = Spread(Enumerable.Range(0, _drawn.Length).Where(i => _drawn[i]), _ => true, Gap);
        var border = Enumerable.Range(0, _drawn.Length).Where(i => i < _columns || i >= _drawn.Length - _columns || i % _columns == 0 || i % _columns == _columns - 1);
        var far = Spread(border.Where(i => !near[i]), i => !near[i], int.MaxValue);
        _beyond = Spread(Enumerable.Range(0, far.Length).Where(i => far[i]), i => !_drawn[i], Gap);
    }

    /// <summary>The fields of a tile that water touches. Only small things find room between a shore and the next field.</summary>
    public static ulong FindFlooded(List<FeatureRecord> tile)
    {
        ulong fields = 0;
        foreach (var water in tile.Where(r => r.Kind is FeatureKind.AreaWater or FeatureKind.LineWater))
        {
            (var low, var high) = water.Box();
            var room = water.Kind == FeatureKind.LineWater ? water.Width : 0;
            int left = Index(low.X - room), right = Index(high.X + room), bottom = Index(low.Y - room), top = Index(high.Y + room);
            for (var row = bottom; row <= top; row++)
            {
                var rings = water.Kind == FeatureKind.AreaWater ? Cut(water, row) : [];
                for (var column = left; column <= right; column++)
                {
                    var middle = new Vector2(column + 0.5f, row + 0.5f) * (float)s_fieldSize;
                    if (water.Kind == FeatureKind.AreaWater ? IsFlooded(rings, column) : water.Reaches(middle, (float)s_fieldSize * 0.7f + room))
                        fields |= 1UL << ((Side - 1 - row) * Side + column);
                }
            }
        }

        return fields;

        static int Index(float place) => Math.Clamp((int)(place / s_fieldSize), 0, Side - 1);
    }

    /// <summary>The fields of a tile that the data describe.</summary>
    public ulong FieldsOf(MapTile tile)
    {
        ulong fields = 0;
        if (tile.X * Side < _firstColumn || tile.Y * Side < _firstRow || tile.X * Side >= _firstColumn + _columns || tile.Y * Side >= _firstRow + _rows)
            return fields;
        var start = (tile.Y * Side - _firstRow) * _columns + tile.X * Side - _firstColumn;
        for (var bit = 0; bit < Side * Side; bit++)
        {
            if (!_beyond[start + bit / Side * _columns + bit % Side])
                fields |= 1UL << bit;
        }

        return fields;
    }

    /// <summary>An area's rings within a row of fields, counted from the south.</summary>
    private static List<List<(double X, double Y)>> Cut(FeatureRecord area, int row)
    {
        var strip = (double.NegativeInfinity, row * s_fieldSize, double.PositiveInfinity, (row + 1) * s_fieldSize);
        return [.. Enumerable.Range(0, area.RingCount).Select(r => Shapes.ClipRing([.. area.Ring(r).ToArray().Select(p => ((double)p.X, (double)p.Y))], strip))];
    }

    private static bool IsFlooded(List<List<(double X, double Y)>> rings, int column)
    {
        var field = (column * s_fieldSize, double.NegativeInfinity, (column + 1) * s_fieldSize, double.PositiveInfinity);
        // What an outline leaves along the edges is no water.
        return rings.Select((ring, i) => Math.Abs(Shapes.Area(Shapes.ClipRing(ring, field))) * (i == 0 ? 1 : -1)).Sum() > 1;
    }

    private bool[] Spread(IEnumerable<int> start, Func<int, bool> open, int steps)
    {
        var reached = new bool[_drawn.Length];
        List<int> edge = [], next = [];
        foreach (var field in start)
            Reach(field);
        for (; steps > 0 && next.Count > 0; steps--)
        {
            (edge, next) = (next, edge);
            next.Clear();
            foreach (var field in edge)
            {
                var column = field % _columns;
                if (column > 0)
                    Reach(field - 1);
                if (column < _columns - 1)
                    Reach(field + 1);
                if (field >= _columns)
                    Reach(field - _columns);
                if (field < reached.Length - _columns)
                    Reach(field + _columns);
            }
        }

        return reached;

        void Reach(int field)
        {
            if (reached[field] || !open(field))
                return;
            reached[field] = true;
            next.Add(field);
        }
    }
}
