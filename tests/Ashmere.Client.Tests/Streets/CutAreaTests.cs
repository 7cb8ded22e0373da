namespace Ashmere.Client.Tests.Map;

using System.Globalization;
using Ashmere.Map.Features;

/// <summary>Extracts leave out those ways of a lake that lie beyond their border.</summary>
public sealed class CutAreaTests : IDisposable
{
    private const int Missing = 9;
    private readonly string _file = Path.GetTempFileName();

    public void Dispose() => File.Delete(_file);

    /// <summary>
    /// In a square from 0 to 10, with a path along its upper side: the shores, which of them are islands, and what is water. Of points
    /// with a question mark the extract knows no more than that they exist.
    /// </summary>
    [Theory]
    [InlineData("-2,5 3,4|12,5 3,4", "", "5,2 1,1 9,1", "5,7 1,9", Missing)]
    [InlineData("4,-1 4,11|6,-1 6,11", "", "5,5 5,1", "2,5 8,5 2,1", Missing)] // a river that the path crosses
    [InlineData("-2,7 12,7", "2,2 8,2 8,6 2,6 2,2", "1,1 9,6 5,1", "5,3 5,9", Missing)]
    [InlineData("", "1,7 9,7 9,9 1,9 1,7", "5,2 1,1 9,6", "5,8", Missing)]
    [InlineData("-2,5 12,5", "4,-2 4,3 6,3 6,-2", "2,2 8,2 5,4", "5,1 5,7", Missing)]
    [InlineData("3,3 5,2 7,3|3,4 7,4", "", "5,3", "5,1 5,5 1,3", Missing)] // the data end before the bounds
    [InlineData("2,12? 2,9 2,1 2,-3?|4,-3? 4,5 4,9 4,12?", "", "3,9 3,6 3,2", "1,5 6,5 9,2 7,9 1,1", Missing)] // a river with few points
    [InlineData("-9,6? 3,6 3,4 -9,4?", "", "1,5 2,5", "1,8 1,2 6,5 2,9", Missing)] // the end of a canal
    [InlineData("30,7? 5,7 5,3 30,3?", "", "", "1,8 9,8 2,5 8,1", Missing)] // whichever way it went on, it would flood the path
    [InlineData("-2,5 12,5", "", "", "5,2 5,7", 1)] // nothing is missing: it was drawn by mistake
    public void An_area_is_closed_along_the_border_where_no_path_runs(string shores, string islands, string water, string land, int other)
    {
        var nodes = new List<string>();
        var ways = Ways("outer", shores).Concat(Ways("inner", islands)).ToList();
        var path = Way("1,8 3,8 5,8 7,8 9,8");
        File.WriteAllText(_file, $"""
            <osm><bounds minlat="50" minlon="10" maxlat="50.010" maxlon="10.010"/>
            {string.Concat(nodes.Select((n, i) => n.EndsWith('?') ? "" : $"<node id='{i}' lat='{50 + Part(n, 1)}' lon='{10 + Part(n, 0)}'/>"))}
            <way id="100">{path}<tag k="highway" v="path"/></way>
            {string.Concat(ways.Select((w, i) => $"<way id='{i + 1}'>{w.Points}</way>"))}
            <relation id="1">{string.Concat(ways.Select((w, i) => $"<member type='way' ref='{i + 1}' role='{w.Role}'/>"))}
            <member type="way" ref="{other}" role="outer"/><tag k="type" v="multipolygon"/><tag k="natural" v="water"/></relation></osm>
            """);
        var lakes = OsmReader.Read(_file).Features.Where(f => f.Kind.Kind == FeatureKind.AreaWater).ToList();
        Assert.All(water.Split(' ', StringSplitOptions.RemoveEmptyEntries), place => Assert.True(IsWet(place), place + " is dry"));
        Assert.All(land.Split(' '), place => Assert.False(IsWet(place), place + " is wet"));

        IEnumerable<(string Role, string Points)> Ways(string role, string all) => all.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(w => (role, Way(w)));

        string Way(string points) => string.Concat(points.Split(' ').Select(p => $"<nd ref='{Node(p)}'/>"));

        bool IsWet(string place)
        {
            var point = Mercator.FromCoordinates((double)(50 + Part(place, 1)), (double)(10 + Part(place, 0)));
            return lakes.Exists(lake => lake.Rings.Count(r => Shapes.Contains(r, point)) % 2 != 0);
        }

        int Node(string place)
        {
            if (!nodes.Contains(place))
                nodes.Add(place);
            return nodes.IndexOf(place);
        }
    }

    /// <summary>Some tools leave out the points themselves, and some even their mention. Lakes lie around a place and have bays.</summary>
    [Theory]
    [InlineData(10, 5, 4)]
    [InlineData(9, 9.5, 5)]
    [InlineData(5, 5, 5.6)]
    [InlineData(1, 3, 9.5)]
    [InlineData(5, -2, 5)]
    public void A_lake_needs_no_points_beyond_the_border(double x, double y, double size)
    {
        const int corners = 120;
        List<(double X, double Y)> shore = [.. Enumerable.Range(0, corners).Select(i => i * Math.Tau / corners)
            .Select(a => (x + size * (1 + 0.2 * Math.Sin(3 * a)) * Math.Cos(a), y + size * (1 + 0.2 * Math.Sin(3 * a)) * Math.Sin(a)))];
        List<(double X, double Y)> places = [.. Enumerable.Range(0, 400).Select(i => (i % 20 * 0.5 + 0.25, i / 20 * 0.5 + 0.25))
            .Where(p => shore.TrueForAll(s => Math.Abs(s.X - p.Item1) + Math.Abs(s.Y - p.Item2) > 0.7))];
        var streets = places.FindAll(p => !Shapes.Contains(shore, p));
        foreach ((var mentions, var count) in new[] { (true, 2), (false, 2), (false, 1) })
        {
            const string water = "<tag k='natural' v='water'/>";
            // In two ways that meet at the first and the middle point, or in one.
            var ways = Enumerable.Range(0, count).Select(i => $"<way id='{i + 1}'>" + string.Concat(Enumerable.Range(i * corners / 2, corners / count + 1)
                .Select(p => p % corners).Where(p => mentions || IsHeld(shore[p])).Select(p => $"<nd ref='{p}'/>")) + (count == 1 ? water : "") + "</way>");
            var lake = "<relation id='1'><member type='way' ref='1' role='outer'/><member type='way' ref='2' role='outer'/>"
                + "<tag k='type' v='multipolygon'/>" + water + "</relation>";
            File.WriteAllText(_file, string.Create(CultureInfo.InvariantCulture, $"""
                <osm><bounds minlat="50" minlon="10" maxlat="50.010" maxlon="10.010"/>
                {string.Concat(shore.Select((p, i) => IsHeld(p) ? Node(i, p) : ""))}{string.Concat(streets.Select((p, i) => Node(1000 + i, p)))}
                {string.Concat(ways)}<way id="3">{string.Concat(streets.Select((_, i) => $"<nd ref='{1000 + i}'/>"))}<tag k="highway" v="residential"/></way>
                {(count == 1 ? "" : lake)}</osm>
                """));
            var lakes = OsmReader.Read(_file).Features.Where(f => f.Kind.Kind == FeatureKind.AreaWater).ToList();
            Assert.All(places, place => Assert.Equal(Shapes.Contains(shore, place), lakes.Exists(
                found => found.Rings.Count(r => Shapes.Contains(r, Mercator.FromCoordinates(50 + place.Y / 1000, 10 + place.X / 1000))) % 2 != 0)));
        }

        static bool IsHeld((double X, double Y) p) => p.X is > 0 and < 10 && p.Y is > 0 and < 10;
        static string Node(int id, (double X, double Y) p) => string.Create(CultureInfo.InvariantCulture, $"<node id='{id}' lat='{50 + p.Y / 1000}' lon='{10 + p.X / 1000}'/>");
    }

    private static decimal Part(string place, int number) => int.Parse(place.Split(',')[number]) / 1000m;
}
