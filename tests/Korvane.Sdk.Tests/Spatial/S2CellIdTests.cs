/*
 * Checks S2CellId against fixed tokens, against its own round trips and against geometry that must
 * hold for the whole sphere. Known cells go from token to centre, parent, children and back, and
 * both ways of building a cell from degrees must agree. Areas are compared as shares of the full
 * sphere, 4π, and neighbours are checked on a 5 degree grid at level 14. The tests share no state.
 */
namespace Korvane.Sdk.Tests.Spatial;

using Korvane.Sdk.Spatial;

public sealed class S2CellIdTests
{
    [Theory]
    [InlineData("46920bcd", 14, 60.1707235, 24.9416946, "46920b")]
    [InlineData("6b12ae67", 14, -33.8569798, 151.2131584, "6b12af")]
    [InlineData("00997fd4", 13, -22.9484131, -43.2086085, "00997f")]
    public void Cells_are_those_of_the_published_scheme(
        string token, int level, double latitude, double longitude, string parent)
    {
        var cell = S2CellId.FromToken(token);
        // Longitude comes first in the coordinates, latitude second.
        var center = cell.GetCenter().coordinates;

        Assert.Equal(level, cell.Level);
        Assert.Equal(longitude, center[0], 7);
        Assert.Equal(latitude, center[1], 7);
        Assert.Equal(parent, cell.Parent(10).ToToken());
        Assert.Equal(cell, S2CellId.FromDegrees(latitude, longitude, level));
        Assert.Equal(cell, S2CellId.FromDegrees(latitude, longitude).Parent(level));
        Assert.Equal(token, cell.ToToken());
        // Each level splits a cell into four, so two levels down there are 4 * 4 = 16.
        Assert.Equal(16, cell.GetChildren(level + 2).Count(child => child.Level == level + 2 && child.Parent(level) == cell));
    }

    [Fact]
    public void Areas_add_up_to_the_globe()
    {
        const double earth = 510072000;
        Assert.Equal(0.368828, S2CellId.FromToken("46920bcd").GetApproximateArea() / (4 * double.Pi) * earth, 6);

        double all = 0;
        // Ten bits of child are five levels, so this visits all 6 * 1024 cells of level 5. The odd
        // factor sets bit 50, the lowest set bit, which marks the level.
        for (var face = 0; face < 6; face++)
            for (var child = 0; child < 1 << 10; child++)
                all += new S2CellId(((ulong)face << 61) | ((2 * (ulong)child + 1) << 50)).GetApproximateArea();
        Assert.InRange(all / (4 * double.Pi), 0.999, 1.001);
    }

    [Fact]
    public void What_is_no_token_is_no_cell()
    {
        // The long token has 17 hex digits where 64 bits hold 16. "c1" starts with the bits 110, a
        // face 6 that doesn't exist, and "2" has no level mark below its face bits.
        foreach (var token in new[] { null, "", "X", "no", "46920bcd000000001", "c1", "2" })
            Assert.Equal(-1, S2CellId.FromToken(token).Level);
        Assert.Equal("X", default(S2CellId).ToToken());
    }

    /// <summary>Everywhere, also across the edges of the cube, at the poles and at the date line.</summary>
    [Fact]
    public void Neighbours_touch_the_cell()
    {
        for (var latitude = -90; latitude <= 90; latitude += 5)
            for (var longitude = -180; longitude < 180; longitude += 5)
            {
                var cell = S2CellId.FromDegrees(latitude, longitude, 14);
                var neighbors = cell.GetAllNeighbors();

                Assert.Equal(8, neighbors.Count);
                // At a corner of the cube only three cells meet instead of four, so one neighbour
                // may be listed twice.
                Assert.InRange(neighbors.Distinct().Count(), 7, 8);
                Assert.DoesNotContain(cell, neighbors);
                Assert.All(neighbors, neighbor => Assert.Contains(cell, neighbor.GetAllNeighbors()));
                Assert.All(neighbors, neighbor => Assert.Equal(14, neighbor.Level));
            }
    }
}
