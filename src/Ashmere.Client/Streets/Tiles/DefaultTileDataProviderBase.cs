namespace Ashmere.Map.Data;

using System.Globalization;
using Ashmere.Model.Map.Schema;
using Google.FlatBuffers;

/// <summary>Says where the data of a tile lies, and what stands in for them when they can't be had.</summary>
public abstract class DefaultTileDataProviderBase
{
    /// <summary>The store that serves the files of all tiles.</summary>
    public static string Host { get; set; } = "tiles.ashmere.example";

    /// <summary>With {0} for x, {1} for y, {2} for the zoom level and {3:D4} for the folder.</summary>
    public abstract string GetTileUrlTemplate();

    public string GetTileUrl(MapTile tile) =>
        string.Format(CultureInfo.InvariantCulture, GetTileUrlTemplate(), tile.X, tile.Y, tile.Zoom, tile.ContainerHash);

    /// <param name="statusCode">What the store answered; 0 for nothing.</param>
    public virtual byte[]? GetDefaultData(MapTile tile, int statusCode) => GetEmptyFlatbufferTile(tile);

    /// <summary>Nothing but water.</summary>
    public static byte[] GetEmptyFlatbufferTile(MapTile tile)
    {
        GeoCoordinates northWest = tile.GetNorthWest(), southEast = tile.GetSouthEast();
        int west = ToFb(northWest.Longitude), north = ToFb(northWest.Latitude), east = ToFb(southEast.Longitude), south = ToFb(southEast.Latitude);
        var builder = new FlatBufferBuilder(1);
        MapFeatureSet.StartVerticesVector(builder, 4);
        // The corner itself, and from there each corner as its way from the last one: written from the end.
        Point.CreatePoint(builder, west, north, 0);
        Point.CreatePoint(builder, east - west, 0, 0);
        Point.CreatePoint(builder, 0, south - north, 0);
        Point.CreatePoint(builder, west - east, 0, 0);
        var vertices = builder.EndVector();
        var triangles = MapFeature.CreateTrianglesVector(builder, [0, 1, 2, 0, 2, 3]);
        var features = MapFeatureSet.CreateFeaturesVector(builder, [MapFeature.CreateMapFeature(builder, triangles: triangles)]);
        var sets = Model.Map.Schema.MapTile.CreateFeatureSetsVector(
            builder, [MapFeatureSet.CreateMapFeatureSet(builder, FeatureSetType.Water, features, vertices)]);
        Model.Map.Schema.MapTile.StartMapTile(builder);
        Model.Map.Schema.MapTile.AddBoundary(builder, Boundary.CreateBoundary(builder, west, north, 0, east, south, 0));
        Model.Map.Schema.MapTile.AddFeatureSets(builder, sets);
        Model.Map.Schema.MapTile.FinishMapTileBuffer(builder, Model.Map.Schema.MapTile.EndMapTile(builder));
        return builder.SizedByteArray();
    }

    /// <summary>Degrees in hundred-thousandths.</summary>
    public static int ToFb(double coordinate) => (int)Math.Round(coordinate * 100000, MidpointRounding.ToEven);
}
