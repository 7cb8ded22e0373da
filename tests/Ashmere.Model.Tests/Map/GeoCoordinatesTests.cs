namespace Ashmere.Model.Tests;

public sealed class GeoCoordinatesTests
{
    private static readonly GeoCoordinates s_helsinki = new(24.9384, 60.1699);

    [Fact]
    public void Distances_are_those_on_the_globe()
    {
        Assert.Equal(0, s_helsinki.DistanceTo(s_helsinki));
        Assert.Equal(111189.57696, new GeoCoordinates(0, 10).DistanceTo(new GeoCoordinates(0, 11)), 3);
        var tampere = new GeoCoordinates(23.761, 61.4978);
        Assert.Equal(s_helsinki.DistanceTo(tampere), tampere.DistanceTo(s_helsinki), 6);
        Assert.InRange(s_helsinki.DistanceToKm(tampere), 160, 162);
        Assert.Equal(250, s_helsinki.DistanceTo(s_helsinki.AddMeters(150, 200)), 0);
    }

    /// <summary>Rounding lifts the cosine of some tiny angles above 1.</summary>
    [Fact]
    public void Places_a_few_centimetres_apart_have_a_distance()
    {
        for (var i = 0; i < 2000; i++)
        {
            var place = new GeoCoordinates(i * 0.09 - 90, i * 0.08 - 80);
            Assert.InRange(place.DistanceTo(new GeoCoordinates(place.Longitude + 1e-9, place.Latitude + 1e-9)), 0, 0.2);
        }
    }

    [Fact]
    public void Tiles_and_blends_give_places()
    {
        var corner = GeoCoordinates.FromTileCoordinates(0, 0, 0);
        Assert.Equal(-180, corner.Longitude);
        Assert.Equal(85.0511287798066, corner.Latitude, 10);
        Assert.Equal(s_helsinki, GeoCoordinates.Lerp(s_helsinki, corner, -1));
        Assert.Equal(corner, GeoCoordinates.Lerp(s_helsinki, corner, 2));
        Assert.True(new GeoCoordinates(0, -0.0).IsZero());
        Assert.False(new GeoCoordinates(0, 1e-300).IsZero());
        Assert.Equal("24.938400 60.169900", s_helsinki.ToString());
    }
}
