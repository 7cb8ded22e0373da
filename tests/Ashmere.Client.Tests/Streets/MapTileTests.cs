/*
 * Checks the arithmetic of map tiles and the binary form in which map data is stored. The first
 * tests cover paths, neighbours, parents and the way between coordinates and tiles. The others
 * write a buffer, read it back through the generated accessors and compare, including fields that
 * were left out. In those, strings, vectors and inner tables have to be finished before the table
 * that refers to them is begun, which is why the calls are nested or their offsets kept in
 * variables.
 */
namespace Ashmere.Client.Tests.Map;

using Ashmere.Map.Data;
using Ashmere.Model.Map.Schema;
using Google.FlatBuffers;
using KeyValuePair = Ashmere.Model.Map.Schema.KeyValuePair;
using MapTile = Ashmere.Map.Data.MapTile;

public sealed class MapTileTests
{
    /// <summary>
    /// Text that doesn't consist of three unsigned numbers gives the bare message "tile". Numbers
    /// outside the grid name the part at fault: zoom 2 has 2^2 = 4 columns and rows, so 3 is the
    /// highest index.
    /// </summary>
    [Theory]
    [InlineData("17/70406", "tile")]
    [InlineData("a/1/2", "tile")]
    [InlineData("17/-1/2", "tile")]
    [InlineData("2/4/0", "Expected value between 0 and 3 (got 2/4/0) (Parameter 'X')")]
    [InlineData("2/0/4", "Expected value between 0 and 3 (got 2/0/4) (Parameter 'Y')")]
    [InlineData("32/0/0", "Expected value between 0 and 31 (got 32/0/0) (Parameter 'Zoom')")]
    public void What_is_no_tile_is_refused(string text, string message) =>
        Assert.Equal(message, Assert.Throws<ArgumentException>(() => new MapTile(text)).Message);

    [Fact]
    public void Tiles_know_their_neighbours_and_relatives()
    {
        var world = new MapTile(0, 0, 0);
        Assert.True(world.IsEdgeTile);
        // Steps off the grid give Empty, and columns don't wrap round: east of column 3 at zoom 2
        // isn't column 0.
        Assert.All(
            [world.North, world.South, world.West, world.East, new MapTile(2, 1, 3).South, new MapTile(2, 3, 1).East, new MapTile(2, 0, 1).West],
            t => Assert.Equal(MapTile.Empty, t));
        // Zoom 0 has no parent, and a parent can't be asked for at a deeper zoom than the tile's
        // own.
        Assert.Throws<InvalidOperationException>(() => world.Parent);
        Assert.Throws<InvalidOperationException>(() => world.ParentOfZoomLevel(1));

        var tile = new MapTile("1/1/0");
        // Children double both indices and add 0 or 1, with the column changing fastest: 1/1/0
        // gives columns 2 and 3 in rows 0 and 1.
        Assert.Equal(["2/2/0", "2/3/0", "2/2/1", "2/3/1"], tile.Shards.Select(t => t.Path));
        Assert.All(tile.Shards, t => Assert.Equal(tile, t.Parent));
        Assert.Equal(["1/0/0", "1/1/0", "1/0/1", "1/1/1"], MapTile.GetTilesForZoomLevel(1).Select(t => t.Path));
        Assert.Equal(world, new MapTile(17, 70406, 38124).ParentOfZoomLevel(0));
        Assert.Equal(1260, new MapTile(17, 70406, 38124).ContainerHash);
    }

    [Fact]
    public void Places_lie_on_their_tile_and_tiles_measure_the_ground()
    {
        // Longitude comes before latitude. The equator is the border between the two rows of zoom
        // 1 and belongs to the southern one.
        Assert.Equal("1/0/1", MapTile.FromCoordinates(1, -180, 0).Path);
        var tile = MapTile.FromCoordinates(17, 24.94, 60.17);
        Assert.InRange(24.94, tile.Boundary.West, tile.Boundary.East);
        Assert.InRange(60.17, tile.Boundary.South, tile.Boundary.North);
        // The equator's 40,075 km divided by 2^17 tiles is about 305.7 m, and times the cosine of
        // 60.17 degrees, about 0.497, that leaves 152 m.
        Assert.Equal(152, tile.ExtentInMeters.X, 1f);
        Assert.Equal(152, tile.ExtentInMeters.Y, 1f);
        Assert.Equal(tile, new MapTile(tile.Path));
        var position = MapPosition.FromCoordinates(17, 24.94, 60.17);
        Assert.Equal(tile, position.Tile);
        Assert.InRange(position.InTileX, 0, 1);
        // A place is no distance from itself, however its numbers are rounded.
        Assert.Equal(0, MapTileUtil.CoordinateDistanceInMeters(24.94, 60.17, 24.94, 60.17), 0.2);
    }

    [Fact]
    public void A_missing_tile_reads_as_water()
    {
        var data = DefaultTileDataProviderBase.GetEmptyFlatbufferTile(new MapTile(17, 70406, 38124));
        var tile = Model.Map.Schema.MapTile.GetRootAsMapTile(new ByteBuffer(data));
        Assert.Equal((null, Model.Map.Schema.Content.Unknown, 1), (tile.Id, tile.Content, tile.FeatureSetsLength));
        var set = tile.FeatureSets(0)!.Value;
        Assert.Equal((FeatureSetType.Water, 4, 1), (set.SetType, set.VerticesLength, set.FeaturesLength));
        var feature = set.Features(0)!.Value;
        // Two triangles that share the edge from 0 to 2 cover the four corners.
        Assert.Equal([0, 1, 2, 0, 2, 3], Enumerable.Range(0, feature.TrianglesLength).Select(i => (int)feature.Triangles(i)));
        Assert.Equal((null, 0, (byte)0), (feature.Name, feature.ContoursLength, feature.LabelScore));
        var edge = tile.Boundary!.Value;
        // Vertex 3 holds the north-west corner itself, whereas the X of vertex 2 and the Y of
        // vertex 1 hold the span between the two corners.
        Assert.Equal((edge.Nw.X, edge.Nw.Y), (set.Vertices(3)!.Value.X, set.Vertices(3)!.Value.Y));
        Assert.Equal(edge.Se.X - edge.Nw.X, set.Vertices(2)!.Value.X);
        Assert.Equal(edge.Se.Y - edge.Nw.Y, set.Vertices(1)!.Value.Y);
        // The values scale to 0.5, 1.5 and 2.5, and halves go to the even neighbour: 0, 2 and 2.
        Assert.Equal([0, 2, 2], new[] { 0.000005, 0.000015, 0.000025 }.Select(DefaultTileDataProviderBase.ToFb));
    }

    [Fact]
    public void Everything_written_into_a_feature_is_read_back()
    {
        // The builder starts with a single byte, so it also has to grow while it writes.
        var builder = new FlatBufferBuilder(1);
        // The second contour is made without arguments, to show what absent fields read as.
        var contours = MapFeature.CreateContoursVector(
            builder, [Contour.CreateContour(builder, true, Contour.CreateNodesVector(builder, [3, -4])), Contour.CreateContour(builder)]);
        var properties = MapFeature.CreatePropertiesVector(builder, [KeyValuePair.CreateKeyValuePair(builder, PropertyKey.Height, builder.CreateString("12"))]);
        var tags = MapFeature.CreateTagsVector(builder, [Tag.Statue, Tag.Region]);
        // The default offset leaves the triangles out, so they read as length 0 and their bytes as
        // null.
        builder.Finish(MapFeature.CreateMapFeature(
            builder, builder.CreateString("b7"), builder.CreateString("Mill"), default, contours, properties, tags, 9).Value);

        var feature = MapFeature.GetRootAsMapFeature(new ByteBuffer(builder.SizedByteArray()));
        Assert.Equal(("b7", "Mill", 0, (byte)9), (feature.Id, feature.Name, feature.TrianglesLength, feature.LabelScore));
        Assert.Equal((Tag.Statue, Tag.Region), (feature.Tags(0), feature.Tags(1)));
        Assert.Equal((PropertyKey.Height, "12"), (feature.Properties(0)!.Value.Key, feature.Properties(0)!.Value.Value));
        Assert.Equal((true, 2, (short)-4), (feature.Contours(0)!.Value.Outer, feature.Contours(0)!.Value.NodesLength, feature.Contours(0)!.Value.Nodes(1)));
        // Nodes are 16-bit and little-endian: 3 is 03 00 and -4 is FC FF.
        Assert.Equal(new byte[] { 3, 0, 0xFC, 0xFF }, feature.Contours(0)!.Value.GetNodesBytes()!.Value.ToArray());
        Assert.Null(feature.GetTrianglesBytes());
        Assert.Equal((false, 0), (feature.Contours(1)!.Value.Outer, feature.Contours(1)!.Value.NodesLength));
    }
    [Fact]
    public void Places_for_missions_are_read_back_by_cell()
    {
        var builder = new FlatBufferBuilder(1);
        // The second place is left empty, so its numbers read as 0, its texts as null and its flag
        // as false.
        Offset<FBLocation>[] places =
        [
            FBLocation.CreateFBLocation(
                builder, 0x46920BCD00000000, 60.17, 24.94, builder.CreateString("p1"), 0.5, builder.CreateString("park"), true),
            FBLocation.CreateFBLocation(builder),
        ];
        var cell = FBLocationContainer.CreateFBLocationContainer(
            builder, FBLocationContainer.CreateLocationsVector(builder, places), builder.CreateString("46920bcd"));
        FBLocationContainerList.FinishFBLocationContainerListBuffer(builder, FBLocationContainerList.CreateFBLocationContainerList(
            builder, FBLocationContainerList.CreateContainersVector(builder, [cell]), builder.CreateString("now")));

        var list = FBLocationContainerList.GetRootAsFBLocationContainerList(new ByteBuffer(builder.SizedByteArray()));
        // The file's root is the list, which holds containers, which in turn hold the places.
        Assert.Equal((1, "now"), (list.ContainersLength, list.Timestamp));
        var read = list.Containers(0)!.Value;
        Assert.Equal((2, "46920bcd"), (read.LocationsLength, read.S2CellID));
        FBLocation place = read.Locations(0)!.Value, empty = read.Locations(1)!.Value;
        Assert.Equal(
            (0x46920BCD00000000ul, 60.17, 24.94, "p1", 0.5, "park", true),
            (place.S2CellID, place.Latitude, place.Longitude, place.PlaceID, place.Score, place.Type, place.Selected));
        Assert.Equal((0ul, 0.0, null, null, false), (empty.S2CellID, empty.Score, empty.PlaceID, empty.GetTypeBytes(), empty.Selected));
    }
}
