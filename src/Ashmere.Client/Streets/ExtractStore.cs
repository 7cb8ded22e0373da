namespace Ashmere.Map.Features;

using System.IO.Compression;
using System.Text;
using System.Text.RegularExpressions;
using Ashmere.Map.Data;

/// <summary>
/// An OpenStreetMap extract, cut once into compact tiles in one file on disk, so that the next start reads only what it shows.
/// </summary>
public sealed partial class ExtractStore : IFeatureSource
{
    private const uint Magic = 0x4D544853, Version = 5;
    private const int MostPoints = 4_000_000;

    /// <summary>How many points may be cut at the edges of tiles, each once for every tile that its line or area touches.</summary>
    private const long MostCuts = 4_000_000_000;

    /// <summary>
    /// In bytes, before they are packed. Each tile that a feature touches gets its name and corners of its own, so a few wide
    /// lakes could fill a disk. Real maps need a fraction of what their points allow.
    /// </summary>
    private const long MostSize = 32_000_000, MostSizeOfPoint = 64;

    /// <summary>In bytes. Tiles that took the last room on the disk would keep the game from being saved.</summary>
    private const int RoomForSaves = 4 << 20;

    private const string Unfinished = ".new";

    /// <summary>In metres. Seen from above, narrow niches in a house look like spikes on its roof.</summary>
    private const double WidestNiche = 7;

    private readonly string _extract, _file;
    private readonly Lock _renewing = new();
    private Dictionary<MapTile, Place> _places = [];
    private bool _renewed;

    private ExtractStore(string extract, string file) => (_extract, _file) = (extract, file);

    /// <summary>
    /// Opens the tiles made from an extract, and makes them when they are missing or older than it. They are enough when it is away,
    /// such as with its drive. An extract that can't be used throws a <see cref="MapExtractException"/>.
    /// </summary>
    public static ExtractStore Open(string extract, string folder)
    {
        var store = new ExtractStore(extract, Path.Combine(folder, GetName(extract, folder)));
        if (!store.ReadIndex())
            store.Build();
        return store;
    }

    /// <summary>Whether there is something to open.</summary>
    public static bool Exists(string extract, string folder) => File.Exists(extract) || File.Exists(Path.Combine(folder, GetName(extract, folder)));

    /// <summary>
    /// Removes the tiles of all other extracts, also those that a game didn't finish before it was cut off. Whatever else lies
    /// there is the player's own, such as the extract itself.
    /// </summary>
    public static void Tidy(string folder, params IEnumerable<string> extracts)
    {
        if (!Directory.Exists(folder))
            return;
        var names = extracts.Where(extract => extract.Length > 0).Select(extract => GetName(extract, folder)).ToList();
        // Those that are named may be in the making.
        foreach (var file in Directory.GetFiles(folder))
        {
            if (TilesName().Match(Path.GetFileName(file)) is { Success: true } own && !names.Contains(own.Groups[1].Value))
                File.Delete(file);
        }
    }

    /// <summary>Where there is most to see, on a street if there is one.</summary>
    public GeoCoordinates Heart
    {
        get
        {
            var busiest = _places.Where(p => p.Value.Known != 0).MaxBy(p => p.Value.Length).Key;
            var middle = new Vector2((float)Mercator.TileSize(busiest.Zoom) / 2);
            var place = Load(busiest)
                .Where(r => r.Kind == FeatureKind.Segment && r.Usage != (byte)SegmentUsage.Rail)
                .SelectMany(r => r.Points).DefaultIfEmpty(middle).MinBy(p => Vector2.DistanceSquared(p, middle));
            (var x, var y) = Mercator.Corner(busiest);
            return Mercator.ToCoordinates(x + place.X, y + place.Y);
        }
    }

    public bool Covers(MapTile tile) => _places.GetValueOrDefault(tile).Known == ulong.MaxValue;

    public bool Knows(double x, double y)
    {
        (int, int) field = ExtractArea.FieldAt(x, y);
        return ExtractArea.Has(_places.GetValueOrDefault(ExtractArea.TileOf(field)).Known, field);
    }

    public bool Floods(double x, double y)
    {
        (int, int) field = ExtractArea.FieldAt(x, y);
        return ExtractArea.Has(_places.GetValueOrDefault(ExtractArea.TileOf(field)).Water, field);
    }

    /// <summary>Whether it describes a place, or something close to it.</summary>
    public bool Reaches(GeoCoordinates place) => _places.GetValueOrDefault(MapTile.FromCoordinates(IFeatureSource.Zoom, place)).Known != 0;

    public IReadOnlyList<FeatureRecord> Load(MapTile tile)
    {
        try
        {
            return Read(tile);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or InvalidOperationException or FormatException)
        {
            // Damaged tiles are made anew, but only once: several threads read, and the disk itself may be at fault. Missing ones
            // always are: whoever makes room on his disk may do so while the game runs.
            lock (_renewing)
            {
                if (!_renewed || !File.Exists(_file))
                    Build();
                _renewed = true;
            }

            return Read(tile);
        }
    }

    /// <summary>Its first half tells which extract it is, also while that can't be asked, and the second in which state.</summary>
    private static string GetName(string extract, string folder)
    {
        var info = new FileInfo(extract);
        var first = Hash(info.FullName);
        return info.Exists ? first + Hash($"{info.Length}|{info.LastWriteTimeUtc.Ticks}") + ".tiles"
            : !Directory.Exists(folder) ? first : Path.GetFileName(Directory.GetFiles(folder, first + "*.tiles").FirstOrDefault(first));

        static string Hash(string text) => Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..8];
    }

    [GeneratedRegex(@"^([0-9A-F]{16}\.tiles)(\.new)?$")]
    private static partial Regex TilesName();

    private void Build()
    {
        if (!File.Exists(_extract))
            throw new MapExtractException("Missing", _extract);
        var extract = OsmReader.Read(_extract);
        Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
        try
        {
            Write(extract, _file);
        }
        catch (IOException error) when (error is not MapExtractException)
        {
            throw new MapExtractException("NotStored", cause: error);
        }
        finally
        {
            File.Delete(_file + Unfinished);
        }

        if (!ReadIndex())
            throw new IOException("The map's tiles could not be written.");
    }

    private IReadOnlyList<FeatureRecord> Read(MapTile tile)
    {
        if (!_places.TryGetValue(tile, out var place) || place.Start == 0)
            return [];
        var packed = new byte[place.Length];
        using (var stream = File.OpenRead(_file))
        {
            stream.Position = place.Start;
            stream.ReadExactly(packed);
        }

        if (Sum(packed) != place.Sum)
            throw new InvalidDataException($"Tile {tile.Path} is damaged");

        using var reader = new BinaryReader(new BrotliStream(new MemoryStream(packed), CompressionMode.Decompress));
        var records = new FeatureRecord[Math.Min(reader.ReadInt32(), MostPoints)];
        for (var i = 0; i < records.Length; i++)
            records[i] = ReadRecord(reader);
        return records;
    }

    private bool ReadIndex()
    {
        if (!File.Exists(_file))
            return false;
        try
        {
            using var reader = new BinaryReader(File.OpenRead(_file));
            if (reader.ReadUInt32() != Magic || reader.ReadUInt32() != Version)
                return false;
            reader.BaseStream.Position = reader.ReadInt64();
            var places = new Dictionary<MapTile, Place>();
            for (var count = reader.ReadInt32(); count > 0; count--)
            {
                var tile = new MapTile(IFeatureSource.Zoom, reader.ReadInt32(), reader.ReadInt32());
                places.Add(tile, new Place(reader.ReadUInt64(), reader.ReadUInt64(), reader.ReadInt64(), reader.ReadInt32(), reader.ReadUInt32()));
            }

            _places = places;
            return true;
        }
        catch (Exception error) when (error is EndOfStreamException or ArgumentException)
        {
            return false;
        }
    }

    private static void Write(OsmReader extract, string file)
    {
        var tiles = Cut(extract);
        var half = file + Unfinished;
        using (var writer = new BinaryWriter(File.Create(half)))
        {
            writer.Write(Magic);
            writer.Write(Version);
            writer.Write(0L);
            var places = new List<(MapTile Tile, Place Place)>();
            var content = new MemoryStream();
            // One tile of the open sea serves for all.
            var seas = new Dictionary<string, Place>();
            foreach ((var tile, var records) in tiles)
            {
                var sea = records is [var only] && IsWhole(only) ? only.PlaceId : "";
                if (records.Count == 0 || seas.ContainsKey(sea))
                {
                    places.Add((tile, seas.GetValueOrDefault(sea)));
                    continue;
                }

                content.SetLength(0);
                var tileWriter = new BinaryWriter(content);
                tileWriter.Write(records.Count);
                records.ForEach(r => WriteRecord(tileWriter, r));
                var packed = new byte[BrotliEncoder.GetMaxCompressedLength((int)content.Length)];
                BrotliEncoder.TryCompress(content.GetBuffer().AsSpan(0, (int)content.Length), packed, out var length, quality: 1, window: 16);
                var place = new Place(0, 0, writer.BaseStream.Position, length, Sum(packed.AsSpan(0, length)));
                if (sea.Length > 0)
                    seas.Add(sea, place);
                places.Add((tile, place));
                writer.Write(packed, 0, length);
            }

            var index = writer.BaseStream.Position;
            var area = Outline(extract);
            writer.Write(places.Count);
            foreach ((var tile, var place) in places)
            {
                writer.Write(tile.X);
                writer.Write(tile.Y);
                var known = area.FieldsOf(tile);
                writer.Write(known);
                writer.Write(known == ulong.MaxValue ? 0 : ~known & (tiles[tile] is [var sea] && IsWhole(sea) ? ulong.MaxValue : ExtractArea.FindFlooded(tiles[tile])));
                writer.Write(place.Start);
                writer.Write(place.Length);
                writer.Write(place.Sum);
            }

            var end = writer.BaseStream.Position;
            writer.Write(new byte[RoomForSaves]);
            writer.BaseStream.SetLength(end);
            writer.Seek(8, SeekOrigin.Begin);
            writer.Write(index);
        }

        File.Move(half, file, overwrite: true);
    }

    private static uint Sum(ReadOnlySpan<byte> bytes)
    {
        uint sum = 0;
        foreach (var one in bytes)
            sum = BitOperations.Crc32C(sum, one);
        return sum;
    }

    /// <summary>Whether an area fills its tile.</summary>
    private static bool IsWhole(FeatureRecord area) =>
        area.Kind == FeatureKind.AreaWater && area is { RingCount: 1, Points.Length: 4 } && area.Box() is var (low, high)
        && low.Length() < 1 && Vector2.Distance(high, new Vector2((float)Mercator.TileSize(IFeatureSource.Zoom))) < 1
        && Math.Abs(Triangulator.SignedArea(area.Points)) > 0.99f * high.X * high.Y;

    private static (MapTile First, MapTile Last) TilesIn((double MinX, double MinY, double MaxX, double MaxY) box) =>
        (Mercator.TileAt(box.MinX, box.MaxY, IFeatureSource.Zoom), Mercator.TileAt(box.MaxX, box.MinY, IFeatureSource.Zoom));

    private static ExtractArea Outline(OsmReader extract)
    {
        (var first, var last) = TilesIn(extract.Bounds);
        var area = new ExtractArea(first, last);
        foreach (var line in extract.Lines)
            area.Draw(line);
        // Where nothing tells how far the data reach, such as in a lone nature reserve, all of it counts.
        if (extract.HasOwnBounds || area.IsEmpty)
            area.Fill(extract.Bounds);
        area.Close();
        return area;
    }

    private static Dictionary<MapTile, List<FeatureRecord>> Cut(OsmReader extract)
    {
        var tiles = new Dictionary<MapTile, List<FeatureRecord>>();
        (var low, var high) = TilesIn(extract.Bounds);
        var beyond = TilesIn(new OpenWater(extract.Bounds).Far);
        for (var y = low.Y; y <= high.Y; y++)
        {
            for (var x = low.X; x <= high.X; x++)
                tiles.Add(new MapTile(IFeatureSource.Zoom, x, y), []);
        }

        if (extract.Features.Sum(CountCuts) > MostCuts)
            throw OsmReader.TooLarge();
        var room = Math.Max(MostSize, MostSizeOfPoint * extract.Features.Sum(CountPoints));
        var widestNiche = WidestNiche * Mercator.UnitsPerMetre(Mercator.ToCoordinates(0, extract.Bounds.MinY).Latitude);
        foreach (var feature in extract.Features)
        {
            var outline = feature.Rings[0];
            if (feature.Kind.Kind == FeatureKind.ExtrudedStructure)
            {
                // Houses stay whole and belong to the tile of their middle.
                var home = Mercator.TileAt(outline.Average(p => p.X), outline.Average(p => p.Y), IFeatureSource.Zoom);
                if (tiles.ContainsKey(home))
                    Add(home, House(feature, home));
                continue;
            }

            (var left, var top, var right, var bottom) = Reach(feature);
            for (var y = top; y <= bottom; y++)
            {
                var row = feature.Kind.IsArea ? CutRow(feature, y) : feature;
                for (var x = left; x <= right && row.Rings.Count > 0; x++)
                {
                    var tile = new MapTile(IFeatureSource.Zoom, x, y);
                    foreach (var part in CutOut(row, tile))
                        Add(tile, part);
                }
            }
        }

        foreach (var records in tiles.Values)
            Rivers.Narrow(records);
        return tiles;

        void Add(MapTile tile, FeatureRecord record)
        {
            room -= 32 + record.Name.Length + 8 * record.Points.Length + record.Parts.Sum(part => 32 + 8 * part.Points.Length);
            if (room < 0)
                throw new MapExtractException("TooWide");
            if (!tiles.TryGetValue(tile, out var records))
                tiles.Add(tile, records = []);
            records.Add(record);
        }

        FeatureRecord House(OsmFeature house, MapTile home) =>
            Record(house, [Shapes.CloseNiches(house.Rings[0], widestNiche), .. house.Rings.Skip(1)], home, [.. house.Parts.Select(part => House(part, home))]);

        static long CountPoints(OsmFeature feature) => feature.Rings.Sum(ring => (long)ring.Count) + feature.Parts.Sum(CountPoints);

        long CountCuts(OsmFeature feature)
        {
            (var left, var top, var right, var bottom) = Reach(feature);
            return feature.Rings.Sum(r => (long)r.Count) * Math.Max(0, right - left + 1) * Math.Max(0, bottom - top + 1);
        }

        (int Left, int Top, int Right, int Bottom) Reach(OsmFeature feature)
        {
            var outline = feature.Rings[0];
            var from = Mercator.TileAt(outline.Min(p => p.X), outline.Max(p => p.Y), IFeatureSource.Zoom);
            var to = Mercator.TileAt(outline.Max(p => p.X), outline.Min(p => p.Y), IFeatureSource.Zoom);
            // Water alone goes on beyond the border.
            (var first, var last) = feature.Kind.Kind is FeatureKind.AreaWater or FeatureKind.LineWater ? beyond : (low, high);
            return (Math.Max(from.X, first.X), Math.Max(from.Y, first.Y), Math.Min(to.X, last.X), Math.Min(to.Y, last.Y));
        }
    }

    /// <summary>What an area has in a row of tiles. Those with long shores would else be cut anew for each.</summary>
    private static OsmFeature CutRow(OsmFeature area, int row)
    {
        (_, var y) = Mercator.Corner(new MapTile(IFeatureSource.Zoom, 0, row));
        (double, double, double, double) box = (double.NegativeInfinity, y, double.PositiveInfinity, y + Mercator.TileSize(IFeatureSource.Zoom));
        var rings = area.Rings.ConvertAll(r => Shapes.ClipRing(r, box));
        return area with { Rings = rings[0].Count < 3 ? [] : [.. rings.Where(r => r.Count > 2)] };
    }

    private static IEnumerable<FeatureRecord> CutOut(OsmFeature feature, MapTile tile)
    {
        (var x, var y) = Mercator.Corner(tile);
        var size = Mercator.TileSize(tile.Zoom);
        (double, double, double, double) box = (x, y, x + size, y + size);
        if (!feature.Kind.IsArea)
        {
            foreach (var piece in Shapes.ClipPath(feature.Rings[0], box))
                yield return Record(feature, [piece], tile);
            yield break;
        }

        var rings = feature.Rings.ConvertAll(r => Shapes.ClipRing(r, box));
        // What lies around a tile leaves no more than a line along its edge.
        if (rings[0].Count < 3 || Math.Abs(Shapes.Area(rings[0])) < 0.01)
            yield break;
        rings.RemoveAll(r => r.Count < 3);
        yield return Record(feature, rings, tile);
    }

    private static FeatureRecord Record(OsmFeature feature, List<List<(double X, double Y)>> rings, MapTile tile, FeatureRecord[]? parts = null)
    {
        (var cornerX, var cornerY) = Mercator.Corner(tile);
        var starts = new int[rings.Count - 1];
        for (int i = 0, at = 0; i < starts.Length; i++)
            starts[i] = at += rings[i].Count;
        return new FeatureRecord
        {
            PlaceId = feature.Id,
            Kind = feature.Kind.Kind,
            Usage = feature.Kind.Usage,
            Name = feature.Kind.Name,
            MinHeight = feature.Kind.MinHeight,
            Height = feature.Kind.Height,
            Width = feature.Kind.Width,
            Points = [.. rings.SelectMany(r => r).Select(p => new Vector2((float)(p.X - cornerX), (float)(p.Y - cornerY)))],
            RingStarts = starts,
            Parts = parts ?? [],
        };
    }

    private static void WriteRecord(BinaryWriter writer, FeatureRecord record)
    {
        writer.Write(record.PlaceId);
        writer.Write((byte)record.Kind);
        writer.Write(record.Usage);
        writer.Write(record.Name);
        writer.Write(record.MinHeight);
        writer.Write(record.Height);
        writer.Write(record.Width);
        writer.Write7BitEncodedInt(record.Points.Length);
        foreach (var point in record.Points)
        {
            writer.Write(point.X);
            writer.Write(point.Y);
        }

        writer.Write7BitEncodedInt(record.RingStarts.Length);
        foreach (var start in record.RingStarts)
            writer.Write7BitEncodedInt(start);
        writer.Write7BitEncodedInt(record.Parts.Length);
        foreach (var part in record.Parts)
            WriteRecord(writer, part);
    }

    private static FeatureRecord ReadRecord(BinaryReader reader, bool isPart = false)
    {
        var placeId = reader.ReadString();
        var kind = (FeatureKind)reader.ReadByte();
        var usage = reader.ReadByte();
        var name = reader.ReadString();
        float minHeight = reader.ReadSingle(), height = reader.ReadSingle(), width = reader.ReadSingle();
        var points = new Vector2[Math.Clamp(reader.Read7BitEncodedInt(), 0, MostPoints)];
        for (var i = 0; i < points.Length; i++)
            points[i] = new Vector2(reader.ReadSingle(), reader.ReadSingle());
        var starts = new int[Math.Clamp(reader.Read7BitEncodedInt(), 0, points.Length)];
        for (var i = 0; i < starts.Length; i++)
            starts[i] = reader.Read7BitEncodedInt();
        var parts = new FeatureRecord[Math.Clamp(reader.Read7BitEncodedInt(), 0, isPart ? 0 : MostPoints)];
        for (var i = 0; i < parts.Length; i++)
            parts[i] = ReadRecord(reader, isPart: true);
        return new FeatureRecord
        {
            PlaceId = placeId,
            Kind = kind,
            Usage = usage,
            Name = name,
            MinHeight = minHeight,
            Height = height,
            Width = width,
            Points = points,
            RingStarts = starts,
            Parts = parts,
        };
    }

    /// <summary>What the store knows of a tile.</summary>
    /// <param name="Known">The fields that the extract describes.</param>
    /// <param name="Water">The others that its waters reach.</param>
    /// <param name="Start">Where its features begin in the file; 0 if it has none.</param>
    /// <param name="Length">How long they are.</param>
    /// <param name="Sum">Tells whether they are still as they were written.</param>
    private readonly record struct Place(ulong Known, ulong Water, long Start, int Length, uint Sum);
}
