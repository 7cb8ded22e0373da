namespace Ashmere.Client.Tests.Map;

using Ashmere.Map;
using Ashmere.Map.Features;

public sealed class CollisionTests
{
    [Theory]
    [InlineData(5, 3, 3, true)]
    [InlineData(5, 3, 2.9f, false)]
    [InlineData(12, 0, 1, false)]
    [InlineData(10.5f, 0, 1, true)]
    public void A_line_touches_a_circle_or_not(float x, float y, float radius, bool touches) =>
        Assert.Equal(touches, Collisions2D.LineCircle(0, 0, 10, 0, x, y, radius));

    [Theory]
    [InlineData(0, 0, true)] // as high as two of its corners
    [InlineData(-10, 5, true)]
    [InlineData(-31, 0, true)]
    [InlineData(-40, 0, false)]
    [InlineData(20, 20, false)]
    public void Who_stands_in_a_house_or_close_to_it_is_inside(float x, float z, bool inside)
    {
        var house = new MapFeature(new FeatureRecord { PlaceId = "7", Kind = FeatureKind.ExtrudedStructure, Points = [new(-30, 0), new(0, -30), new(30, 0), new(0, 30)] }, 0);
        Assert.Equal(inside, house.IsInside(new(100, 0, 100), new(100 + x, 0, 100 + z), 2));
    }
}
