namespace Ashmere.Map.Data;

using System.Runtime.InteropServices;
using Ashmere.Map.Features;
using Ashmere.Model.Map;
using Korvane.Sdk.Spatial;

/// <summary>What lies in a cell and around it, in metres from its middle.</summary>
public sealed class SurveyedGround
{
    /// <summary>In metres: how near a thing must be to a place to belong to it.</summary>
    private const float Near = 20;

    /// <summary>In metres: the side of a square.</summary>
    private const float Square = 50;

    private readonly double _originX, _originY, _scale;
    private readonly Vector2 _low = new(float.MaxValue), _high = new(float.MinValue);
    private readonly List<FeatureRecord> _streets = [];

    /// <summary>By the squares from which they can be reached.</summary>
    private readonly Dictionary<(int X, int Y), List<FeatureRecord>> _features = [];

    /// <param name="cell">The cell.</param>
    /// <param name="sources">What a source doesn't cover is left to the next one.</param>
    /// <param name="margin">How far around the cell to look.</param>
    public SurveyedGround(S2CellId cell, IFeatureSource[] sources, float margin)
    {
        var middle = Region.GetGeoCoordinates(cell);
        (_originX, _originY) = Mercator.FromCoordinates(middle);
        // Neighbouring cells must count in the same metres, or they would find different places along their border.
        _scale = 1 / Mercator.UnitsPerMetre(double.Round(middle.Latitude));
        // A cell near a pole takes in much of the world's width.
        if (Math.Abs(middle.Latitude) > Mercator.LastLatitude)
            return;
        foreach (var corner in cell.GetCorners())
        {
            (var x, var y) = Mercator.FromCoordinates(new GeoCoordinates(corner));
            // A corner on the date line may count as east or west.
            var place = ToMetres(_originX + Math.IEEERemainder(x - _originX, Mercator.Around), y);
            (_low, _high) = (Vector2.Min(_low, place - new Vector2(margin)), Vector2.Max(_high, place + new Vector2(margin)));
        }

        var first = Mercator.TileAt(_low.X / _scale + _originX, _high.Y / _scale + _originY, IFeatureSource.Zoom);
        var last = Mercator.TileAt(_high.X / _scale + _originX, _low.Y / _scale + _originY, IFeatureSource.Zoom);
        for (var y = first.Y; y <= last.Y; y++)
        {
            for (var x = first.X; x <= last.X; x++)
                Add(new MapTile(IFeatureSource.Zoom, x, y), sources);
        }
    }

    public IReadOnlyList<FeatureRecord> Streets => _streets;

    public bool Holds(Vector2 place) => Vector2.Clamp(place, _low, _high) == place;

    /// <summary>What lies at a place that the ground holds, or near to it.</summary>
    public IEnumerable<FeatureRecord> At(Vector2 place) =>
        _features.GetValueOrDefault(SquareOf(place))?.Where(record => record.Reaches(place, ReachOf(record))) ?? [];

    public GeoCoordinates ToCoordinates(Vector2 place) => Mercator.ToCoordinates(place.X / _scale + _originX, place.Y / _scale + _originY);

    private static float ReachOf(FeatureRecord record) => Near + record.Width / 2;

    private static (int X, int Y) SquareOf(Vector2 place) => ((int)MathF.Floor(place.X / Square), (int)MathF.Floor(place.Y / Square));

    private Vector2 ToMetres(double x, double y) => new((float)((x - _originX) * _scale), (float)((y - _originY) * _scale));

    private void Add(MapTile tile, IFeatureSource[] sources)
    {
        (var cornerX, var cornerY) = Mercator.Corner(tile);
        foreach (var record in MapFeatureService.Load(tile, sources))
        {
            var moved = new FeatureRecord
            {
                PlaceId = record.PlaceId,
                Kind = record.Kind,
                Usage = record.Usage,
                Name = record.Name,
                Width = record.Width,
                Points = Array.ConvertAll(record.Points, p => ToMetres(cornerX + p.X, cornerY + p.Y)),
                RingStarts = record.RingStarts,
            };
            if (moved.Kind == FeatureKind.Segment)
                _streets.Add(moved);
            (var low, var high) = moved.Box();
            var reach = new Vector2(ReachOf(moved));
            (var left, var bottom) = SquareOf(Vector2.Max(low - reach, _low));
            (var right, var top) = SquareOf(Vector2.Min(high + reach, _high));
            for (var y = bottom; y <= top; y++)
            {
                for (var x = left; x <= right; x++)
                    (CollectionsMarshal.GetValueRefOrAddDefault(_features, (x, y), out _) ??= []).Add(moved);
            }
        }
    }
}
