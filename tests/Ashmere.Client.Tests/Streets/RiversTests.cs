/*
 * Checks that Rivers.Narrow cuts a river's centre line out of a tile wherever water areas already
 * cover it. Narrow changes the list in place, and the test then reads the pieces that remain.
 */
namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Map.Features;

public sealed class RiversTests
{
    [Fact]
    public void Where_its_banks_are_mapped_a_river_is_no_line()
    {
        List<FeatureRecord> tile =
        [
            new() { PlaceId = "Mill Brook", Kind = FeatureKind.LineWater, Width = 18, Points = [new(0, 50), new(300, 50), new(1000, 50)] },
            // Around an island, and with a small gap before the lake.
            new() { PlaceId = "banks", Kind = FeatureKind.AreaWater, RingStarts = [4], Points = [
                new(100, 46), new(400, 46), new(400, 54), new(100, 54), new(150, 48), new(180, 48), new(180, 52), new(150, 52)] },
            new() { PlaceId = "more banks", Kind = FeatureKind.AreaWater, Points = [new(400, 46), new(600, 46), new(600, 54), new(400, 54)] },
            new() { PlaceId = "lake", Kind = FeatureKind.AreaWater, Points = [new(610, 0), new(700, 0), new(700, 99), new(610, 99)] },
            new() { PlaceId = "street", Kind = FeatureKind.Segment, Points = [new(0, 50), new(1000, 50)] },
        ];
        Rivers.Narrow(tile);
        // The banks cover x from 100 to 600 and the lake 610 to 700, so two records stay, 0 to 100
        // and 700 to 1000. Neither the gap of 10 nor the island between 150 and 180 leaves a
        // piece.
        Assert.Equal(["Mill Brook", "Mill Brook", "banks", "more banks", "lake", "street"], tile.Select(r => r.PlaceId));
        Assert.Equal([new Vector2(0, 50), new(100, 50)], tile[0].Points);
        Assert.Equal([new Vector2(700, 50), new(1000, 50)], tile[1].Points);
        Assert.Equal(18, tile[1].Width);
    }
}
