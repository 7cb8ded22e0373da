namespace Ashmere.Map.Features;

using System.Globalization;
using System.IO.Compression;
using System.Xml;

/// <summary>
/// Reads an OpenStreetMap extract (XML, also gzipped) into the ways and areas that the map shows. What can't be a map
/// ends in a <see cref="MapExtractException"/> that says why.
/// </summary>
public sealed class OsmReader
{
    private const int MostNodes = 6_000_000, MostTiles = 250_000;

    /// <summary>Ways may name a point again and again, and tags may be as long as they like: a small packed file can hold gigabytes.</summary>
    private const int MostReferences = 4 * MostNodes, MostLetters = 100_000_000;

    /// <summary>OpenStreetMap itself takes no larger way or relation.</summary>
    private const int MostPointsOfWay = 2_000, MostMembers = 32_000;

    /// <summary>Children of a way lie at depth 2, and one deeper in a list of changes.</summary>
    private const int Deepest = 3;

    /// <summary>How many ways share a point, on average over a large map. Streets, borders and fields share some.</summary>
    private const int MostWaysOfPoint = 10;

    /// <summary>How files begin that hold others: zip, bzip2, xz, 7z, rar and Zstandard.</summary>
    private static readonly List<byte[]> s_packed =
        [[.. "PK"u8], [.. "BZh"u8], [0xFD, .. "7zX"u8], [.. "7z"u8, 0xBC, 0xAF], [.. "Rar!"u8], [0x28, 0xB5, 0x2F, 0xFD]];

    private readonly Dictionary<long, (double X, double Y)> _nodes = [];
    private readonly Dictionary<long, long[]> _ways = [];
    private readonly HashSet<long> _drawnByRelation = [];
    private readonly Dictionary<long, Dictionary<string, string>> _wayTags = [];
    private readonly Dictionary<long, (Dictionary<string, string> Tags, List<(long Way, bool Inner)> Members)> _areas = [];

    /// <summary>Where shores end because the extract lacks their next point.</summary>
    private readonly HashSet<(double X, double Y)> _cuts = [];

    private readonly LetterReader _text;
    private int _references, _letters;

    /// <summary>Whether it neither holds nor mentions what lies beyond its border: then its shores lack points, and don't tell where.</summary>
    private bool _isClipped;
    private bool _reachesOut;

    private OsmReader(LetterReader text) => _text = text;

    /// <summary>The part of the earth that the extract describes, in map units.</summary>
    public (double MinX, double MinY, double MaxX, double MaxY) Bounds { get; private set; }

    /// <summary>Whether the extract itself says so, and holds all that is known there.</summary>
    public bool HasOwnBounds { get; private set; }

    /// <summary>All features, their points in map units.</summary>
    public List<OsmFeature> Features { get; } = [];

    /// <summary>All lines that show where somebody has looked, also those of fields and the like, which the map leaves out.</summary>
    public IEnumerable<List<(double X, double Y)>> Lines =>
        _ways.Where(w => !_wayTags.TryGetValue(w.Key, out var tags) || !IsVague(tags)).SelectMany(w => Pieces(w.Value));

    public static OsmReader Read(string file)
    {
        using var stream = File.OpenRead(file);
        var begin = new byte[4];
        _ = stream.ReadAtLeast(begin, begin.Length, throwOnEndOfStream: false);
        stream.Position = 0;
        if (stream.Length > 0 && begin[0] == 0)
            throw new MapExtractException("Binary");
        if (s_packed.Exists(p => begin.AsSpan().StartsWith(p)))
            throw new MapExtractException("Packed");
        var zipped = begin is [0x1F, 0x8B, ..];
        using var text = new LetterReader(zipped ? new GZipStream(stream, CompressionMode.Decompress) : stream);
        var reader = new OsmReader(text);
        try
        {
            reader.ReadXml();
        }
        catch (Exception error) when (error is XmlException or InvalidDataException)
        {
            throw new MapExtractException("NoMap", cause: error);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw new MapExtractException("Unreadable", cause: error);
        }

        if (reader._nodes.Count == 0)
            throw new MapExtractException("NoMap");
        reader.Build();
        if (reader.Features.Count == 0)
            throw new MapExtractException("Empty");
        return reader;
    }

    private void ReadXml()
    {
        using var xml = XmlReader.Create(_text, new XmlReaderSettings
        {
            DtdProcessing = DtdProcessing.Prohibit,
            IgnoreWhitespace = true,
            IgnoreComments = true,
        });
        try
        {
            while (Advance(xml))
            {
                if (xml.NodeType == XmlNodeType.Element)
                    ReadElement(xml);
            }
        }
        catch (Exception error) when (_nodes.Count > 0 && error is XmlException or InvalidDataException)
        {
            throw new MapExtractException("Damaged", ((IXmlLineInfo)xml).LineNumber, error);
        }
    }

    /// <summary>The XML reader remembers all elements that it is in, and each as a whole, so neither may be without end.</summary>
    private bool Advance(XmlReader xml)
    {
        _text.BeginElement();
        var isMore = xml.Read();
        return xml.Depth <= Deepest ? isMore : throw new InvalidDataException("Elements lie deeper in each other than in a map");
    }

    private void ReadElement(XmlReader xml)
    {
        switch (xml.Name)
        {
            case "bounds":
                SetBounds(Place(xml, "minlat", "minlon"), Place(xml, "maxlat", "maxlon"));
                break;
            case "node":
                var point = _nodes[Id(xml, "id")] = Place(xml, "lat", "lon");
                _reachesOut |= point.X < Bounds.MinX || point.X > Bounds.MaxX || point.Y < Bounds.MinY || point.Y > Bounds.MaxY;
                if (_nodes.Count > MostNodes)
                    throw TooLarge();
                break;
            case "way":
                ReadWay(xml);
                break;
            case "relation":
                ReadRelation(xml);
                break;
        }
    }

    private void ReadWay(XmlReader xml)
    {
        var id = Id(xml, "id");
        var nodes = new List<long>();
        var tags = ReadChildren(xml, () =>
        {
            if (xml.Name != "nd")
                return;
            if (nodes.Count == MostPointsOfWay)
                throw new InvalidDataException($"Way {id} has more points than any real one");
            nodes.Add(Id(xml, "ref"));
        });
        _ways[id] = [.. nodes];
        if (tags.Count > 0)
            _wayTags[id] = tags;
    }

    private void ReadRelation(XmlReader xml)
    {
        var id = Id(xml, "id");
        var members = new OrderedDictionary<long, bool>();
        var tags = ReadChildren(xml, () =>
        {
            if (xml.Name != "member" || xml.GetAttribute("type") != "way")
                return;
            if (members.Count == MostMembers)
                throw new InvalidDataException($"Relation {id} has more members than any real one");
            members.TryAdd(Id(xml, "ref"), xml.GetAttribute("role") == "inner");
        });
        if (tags.GetValueOrDefault("type") == "multipolygon")
            _areas[id] = (tags, [.. members.Select(m => (m.Key, m.Value))]);
    }

    /// <summary>It claims more than the town that anybody walks in could have.</summary>
    internal static MapExtractException TooLarge() => new("TooLarge", MostNodes);

    private Dictionary<string, string> ReadChildren(XmlReader xml, Action other)
    {
        var tags = new Dictionary<string, string>();
        if (xml.IsEmptyElement)
            return tags;
        var depth = xml.Depth;
        while (Advance(xml) && xml.Depth > depth)
        {
            if (xml.NodeType != XmlNodeType.Element)
                continue;
            if (++_references > MostReferences || _letters > MostLetters)
                throw TooLarge();
            if (xml.Name == "tag")
            {
                (var key, var value) = (xml.GetAttribute("k") ?? "", xml.GetAttribute("v") ?? "");
                _letters += key.Length + value.Length;
                tags[key] = value;
            }
            else
                other();
        }

        return tags;
    }

    private static (double X, double Y) Place(XmlReader xml, string latitude, string longitude) =>
        Mercator.FromCoordinates(Degrees(xml, latitude, 90), Degrees(xml, longitude, 180));

    private static double Degrees(XmlReader xml, string name, double most) =>
        double.Parse(xml.GetAttribute(name) ?? "", NumberStyles.Float, CultureInfo.InvariantCulture) is var degrees && Math.Abs(degrees) <= most
            ? degrees
            : throw new FormatException($"{name}: no place on earth");

    private static long Id(XmlReader xml, string name) => long.Parse(xml.GetAttribute(name) ?? "", CultureInfo.InvariantCulture);

    private void Build()
    {
        var most = Math.Max(1_000_000, MostWaysOfPoint * _nodes.Count);
        // Each area gets corners of its own, also where it shares its ways with others.
        if (_ways.Values.Sum(way => (long)way.Count(_nodes.ContainsKey))
            + _areas.Values.Sum(area => area.Members.Sum(member => (long)(_ways.GetValueOrDefault(member.Way)?.Length ?? 0))) > most)
            throw new MapExtractException("TooLarge", most);
        FindBounds();
        (List<(double X, double Y)> Built, List<(double X, double Y)> Dry)? land = null;
        foreach ((var id, (var tags, var members)) in _areas)
        {
            // Old areas bear their tags on the outer way.
            var described = OsmTags.Classify(tags, closed: true)
                ?? (_wayTags.TryGetValue(members.Find(m => !m.Inner).Way, out var outerTags) ? OsmTags.Classify(outerTags, closed: true) : null);
            if (described is not { IsArea: true } kind)
                continue;
            var shores = new List<List<(double X, double Y)>>();
            // A house that isn't whole is closed straight on, as it belongs to one tile.
            var isHouse = kind.Kind == FeatureKind.ExtrudedStructure;
            var outlines = Rings(members.Where(m => !m.Inner).Select(m => m.Way), shores, isHouse);
            var holes = Rings(members.Where(m => m.Inner).Select(m => m.Way), shores, isHouse);
            foreach ((var way, var inner) in members)
            {
                if (!inner)
                    _drawnByRelation.Add(way);
            }

            // Extracts leave out the ways that lie beyond their border, or their points. What doesn't close for another reason is no area.
            var isCut = !isHouse && (shores.Count > 0 || outlines.Count == 0) && (_isClipped || members.Exists(m => !_ways.TryGetValue(m.Way, out var way) || IsCut(way)));
            AddArea($"r{id}", kind, outlines, holes, isCut ? shores : null);
        }

        var coast = new List<List<(double X, double Y)>>();
        foreach ((var id, var tags) in _wayTags)
        {
            var way = _ways[id];
            if (tags.GetValueOrDefault("natural") == "coastline")
                coast.AddRange(Shores(way));
            var closed = way is [var first, _, _, .., var last] && first == last;
            // A ring whose first point was taken out without a trace doesn't end where it begins.
            if (_isClipped && !closed && way.Length > 2 && OsmTags.Classify(tags, closed) == null)
                (way, closed) = ([.. way, way[0]], true);
            if (OsmTags.Classify(tags, closed) is not { } kind || (kind.IsArea && _drawnByRelation.Contains(id)))
                continue;
            var lines = kind.Kind == FeatureKind.ExtrudedStructure ? [Points(way)] : kind.IsArea || kind.Kind == FeatureKind.LineWater ? Shores(way) : Pieces(way);
            if (kind.Kind == FeatureKind.LineWater)
                lines = Coast.LeadToBorder(lines, Bounds, isCut: _cuts.Contains);
            if (!kind.IsArea)
                lines.ForEach(line => Features.Add(new OsmFeature($"w{id}", kind, [line])));
            else if (lines is not [var outline] || (kind.Kind != FeatureKind.ExtrudedStructure && outline[0] != outline[^1]))
                AddArea($"w{id}", kind, [], [], lines);
            else if (outline.Count > 3)
                Features.Add(new OsmFeature($"w{id}", kind, [outline[..^1]]));
        }

        HouseParts.Join(Features);
        var sea = coast.Count > 0 ? Coast.FindSea(coast, Bounds, (land ??= FindLand()).Dry) : [];
        for (var i = 0; i < sea.Count; i++)
            Features.Add(new OsmFeature($"sea{i}", new OsmKind(FeatureKind.AreaWater), sea[i]));
        LeadRiversOut();

        void AddArea(
            string id, OsmKind kind, List<List<(double X, double Y)>> outlines, List<List<(double X, double Y)>> holes, List<List<(double X, double Y)>>? shores)
        {
            if (shores != null)
            {
                land ??= FindLand();
                var isWater = kind.Kind == FeatureKind.AreaWater;
                (outlines, holes) = Coast.CloseArea((outlines, holes), shores, _cuts.Contains, Bounds, isWater ? land.Value.Dry : land.Value.Built, isWater);
            }

            var parts = outlines.ConvertAll(outline => new List<List<(double X, double Y)>> { outline });
            // An island may have a lake of its own, which is no hole in the land around the island.
            foreach (var hole in holes)
                parts.Where(p => Shapes.Contains(p[0], hole[0])).MinBy(p => Math.Abs(Shapes.Area(p[0])))?.Add(hole);
            for (var i = 0; i < parts.Count; i++)
                Features.Add(new OsmFeature(i == 0 ? id : $"{id}.{i}", kind, parts[i]));
        }
    }

    /// <summary>Beyond the border a river goes on, as wide as its banks were drawn last.</summary>
    private void LeadRiversOut()
    {
        const float narrowest = 8, widest = 300;
        var rivers = Features.FindAll(f => f.Kind is { Kind: FeatureKind.LineWater, Width: >= narrowest });
        List<List<(double X, double Y)>>? banks = null;
        foreach (var river in rivers)
        {
            for (var side = 0; side < 2; side++)
            {
                var line = river.Rings[0];
                if (side == 0 ? !Leaves(line[^2], line[^1]) : !Leaves(line[1], line[0]))
                    continue;
                if (side > 0)
                    line = [.. Enumerable.Reverse(line)];
                var end = line[^1];
                if (rivers.Exists(other => other != river && other.Rings[0].Contains(end)))
                    continue;
                banks ??= Features.FindAll(f => f.Kind.Kind == FeatureKind.AreaWater && Coast.LeadsOut(f.Rings[0], Bounds)).ConvertAll(f => f.Rings[0]);
                var water = new OpenWater(Bounds);
                var way = water.LeadOut(end);
                // It may have come to the sea, or its banks lead on themselves.
                if (banks.Exists(bank => Shapes.Contains(bank, end) && (water.Reaches(bank) || Shapes.Contains(bank, way[way.Count / 2]))))
                    continue;
                var last = line.FindLastIndex(p => banks.Exists(bank => Shapes.Contains(bank, p)));
                var width = last < 0 ? 0 : water.FindWidth(line[Math.Max(last - 1, 0)], line[Math.Max(last, 1)], banks.Find(bank => Shapes.Contains(bank, line[last]))!);
                Features.Add(new OsmFeature(river.Id, river.Kind with { Width = Math.Clamp(width, river.Kind.Width, widest) }, [[.. line[(last < 0 ? ^1 : last)..], .. way]]));
            }
        }

        // Where points were taken out without a trace, the next one would lie beyond the border.
        bool Leaves((double X, double Y) before, (double X, double Y) end) =>
            Coast.LeadsOut([_isClipped ? (2 * end.X - before.X, 2 * end.Y - before.Y) : end], Bounds);
    }

    /// <summary>Some of all places with a street or house, and the same with paths, which lead through woods and parks, but not through lakes.</summary>
    private (List<(double X, double Y)> Built, List<(double X, double Y)> Dry) FindLand()
    {
        const int most = 1000;
        List<long> built = [], paths = [];
        foreach ((var way, var tags) in _wayTags)
        {
            if (tags.ContainsKey("bridge") || OsmTags.Classify(tags, closed: true) is not { Kind: FeatureKind.ExtrudedStructure or FeatureKind.Segment } kind)
                continue;
            if (kind.Kind == FeatureKind.ExtrudedStructure || kind.Usage is not ((byte)SegmentUsage.Footpath or (byte)SegmentUsage.Ferry))
                built.AddRange(_ways[way]);
            else if (kind.Usage == (byte)SegmentUsage.Footpath)
                paths.AddRange(_ways[way]);
        }

        return (Some(built), Some([.. built, .. paths]));

        List<(double X, double Y)> Some(List<long> nodes) => Points([.. nodes.Where((_, i) => i % (nodes.Count / most + 1) == 0)]);
    }

    /// <summary>Borders and tunnels run through land that nobody has drawn, and a built-up area says nothing without its houses.</summary>
    private static bool IsVague(Dictionary<string, string> tags) =>
        tags.ContainsKey("boundary") || tags.ContainsKey("tunnel") || tags.GetValueOrDefault("landuse") is "residential" or "industrial" or "commercial";

    private void SetBounds((double X, double Y) low, (double X, double Y) high)
    {
        // Editors write one for each area that they have loaded.
        if (Bounds != default)
            (low, high) = ((Math.Min(low.X, Bounds.MinX), Math.Min(low.Y, Bounds.MinY)), (Math.Max(high.X, Bounds.MaxX), Math.Max(high.Y, Bounds.MaxY)));
        var size = Mercator.TileSize(IFeatureSource.Zoom);
        if ((high.X - low.X) / size * ((high.Y - low.Y) / size) > MostTiles)
            throw new MapExtractException("TooWide");
        if (high.X > low.X && high.Y > low.Y)
            Bounds = (low.X, low.Y, high.X, high.Y);
    }

    /// <summary>Without bounds of its own, the middle 98 % of the nodes: single ways that reach far out don't count.</summary>
    private void FindBounds()
    {
        HasOwnBounds = Bounds != default;
        if (HasOwnBounds)
        {
            _isClipped = !_reachesOut && !_ways.Values.Any(IsCut);
            return;
        }

        double[] xs = [.. _nodes.Values.Select(n => n.X).Order()], ys = [.. _nodes.Values.Select(n => n.Y).Order()];
        var margin = xs.Length / 100;
        // A lone street that runs due east has no height.
        SetBounds((xs[margin], ys[margin]), (Math.Max(xs[^(margin + 1)], xs[margin] + 1), Math.Max(ys[^(margin + 1)], ys[margin] + 1)));
    }

    /// <summary>Whether the extract lacks some of its points.</summary>
    private bool IsCut(IEnumerable<long> way) => !way.All(_nodes.ContainsKey);

    /// <summary>What the extract holds of a way: it may lack the points beyond its border.</summary>
    private List<List<(double X, double Y)>> Pieces(IReadOnlyList<long> way)
    {
        var pieces = new List<List<(double X, double Y)>>();
        List<(double X, double Y)>? piece = null;
        foreach (var node in way)
        {
            if (!_nodes.TryGetValue(node, out var point))
                piece = null;
            else if (piece == null)
                pieces.Add(piece = [point]);
            else if (piece[^1] != point)
                piece.Add(point);
        }

        // No piece of a ring ends at the ring's arbitrary first point.
        if (pieces.Count > 1 && piece != null && way[0] == way[^1])
        {
            piece.AddRange(pieces[0].Skip(1));
            pieces.RemoveAt(0);
        }

        pieces.RemoveAll(p => p.Count < 2);
        return pieces;
    }

    /// <summary>The same for a shore. Where it lacks points it leads on to the border, and not to another shore that ends nearby.</summary>
    private List<List<(double X, double Y)>> Shores(IReadOnlyList<long> way)
    {
        var shores = Pieces(way);
        if (_isClipped)
            shores = [.. shores.SelectMany(s => Coast.FindGaps(s, Bounds))];
        if (shores.Count == 0 || (shores is [var whole] && whole[0] == whole[^1]))
            return shores;
        var isRing = way[0] == way[^1];
        (var first, var last) = (_nodes.GetValueOrDefault(way[0]), _nodes.GetValueOrDefault(way[^1]));
        foreach (var shore in shores)
        {
            if (isRing || shore[0] != first)
                _cuts.Add(shore[0]);
            if (isRing || shore[^1] != last)
                _cuts.Add(shore[^1]);
        }

        return shores;
    }

    private List<(double X, double Y)> Points(long[] way)
    {
        var points = new List<(double X, double Y)>(way.Length);
        foreach (var node in way)
        {
            if (_nodes.TryGetValue(node, out var point) && (points.Count == 0 || points[^1] != point))
                points.Add(point);
        }

        return points;
    }

    /// <summary>Joins ways that share their ends into closed rings. What never closes, or lacks points, is added to the open ones.</summary>
    private List<List<(double X, double Y)>> Rings(IEnumerable<long> ways, List<List<(double X, double Y)>> open, bool isHouse)
    {
        var left = ways.Select(w => _ways.GetValueOrDefault(w)).Where(w => w is { Length: > 1 }).Select(w => new List<long>(w!)).ToList();
        var rings = new List<List<(double X, double Y)>>();
        while (left.Count > 0)
        {
            var ring = left[^1];
            left.RemoveAt(left.Count - 1);
            while (ring[0] != ring[^1])
            {
                var next = left.FindIndex(w => w[0] == ring[^1] || w[^1] == ring[^1]);
                if (next < 0)
                    break;
                var way = left[next];
                left.RemoveAt(next);
                if (way[0] != ring[^1])
                    way.Reverse();
                ring.AddRange(way.Skip(1));
            }

            var shores = isHouse ? [Points([.. ring])] : Shores(ring);
            if (ring[0] != ring[^1] || shores is not [var points] || (!isHouse && points[0] != points[^1]))
            {
                open.AddRange(shores);
                continue;
            }

            if (points.Count < 4)
                continue;
            points.RemoveAt(points.Count - 1);
            rings.Add(points);
        }

        return rings;
    }

    /// <summary>Counts the letters of each element: a packed file of half a megabyte can hold one of 500.</summary>
    private sealed class LetterReader(Stream stream) : StreamReader(stream)
    {
        private const int Most = 100_000;
        private int _count;

        public void BeginElement() => _count = 0;

        public override int Read(char[] buffer, int index, int count)
        {
            var read = base.Read(buffer, index, count);
            _count += read;
            return _count <= Most ? read : throw new InvalidDataException("An element is longer than any real one");
        }
    }
}
