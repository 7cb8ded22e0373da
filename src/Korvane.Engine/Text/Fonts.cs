namespace Korvane.Engine;

using System.Buffers.Binary;
using System.Collections.Concurrent;

/// <summary>
/// The typefaces that come with the game: lettering for titles, numbers and buttons, and a plain face for reading.
/// Where the lettering was not installed, the plain face stands in, narrowed.
/// </summary>
public static class Fonts
{
    // The widths and heights at which both typefaces look alike side by side.
    private const float BesideTitles = 0.88f, Narrowed = 0.74f;

    private static readonly Lazy<Dictionary<int, TrueTypeFile>> s_inter = new(() => ReadInter().ToDictionary(font => font.Weight));
    private static readonly ConcurrentDictionary<(bool Title, int Weight), Font> s_fonts = [];

    // Many characters look different in each country, so the player's own comes first.
    private static readonly (string Name, Lazy<TrueTypeFile> File)[] s_eastAsia = [.. new[] { "SC", "KR", "JP", "TC" }
        .OrderByDescending(country => country == Device.SystemLanguage switch { "ja" => "JP", "ko" => "KR", "zh-Hant" => "TC", _ => "SC" })
        .Select(country => $"NotoSans{country}_500Medium")
        .Where(name => File.Exists(PathOf(name)))
        .Select(name => (name, new Lazy<TrueTypeFile>(() => Read(name))))];

    private static readonly Font[] s_eastAsiaText = EastAsia(0), s_eastAsiaTitle = EastAsia(0.012f);

    internal static string Folder => Path.Combine(AppContext.BaseDirectory, "fonts");

    /// <summary>Whether Chinese, Japanese and Korean can be written. Their letters are not installed everywhere.</summary>
    public static bool HasEastAsia => s_eastAsia.Length > 0;

    /// <summary>Where all letters are kept; put icons here too, so that they are drawn together.</summary>
    public static GlyphAtlas Atlas { get; } = new();

    /// <summary>Road-sign lettering in weight 600, 700 or 800.</summary>
    public static Font Title(int weight) => Get(title: true, weight);

    /// <summary>The reading face in weight 400 to 900.</summary>
    public static Font Text(int weight = 500) => Get(title: false, weight);

    private static Font Get(bool title, int weight) =>
        s_fonts.GetOrAdd((title, weight), static font => font.Title ? MakeTitle(font.Weight) : Inter(font.Weight, 1, 1));

    private static Font MakeTitle(int weight)
    {
        var name = weight switch { >= 800 => "BarlowCondensed_800ExtraBold", >= 700 => "BarlowCondensed_700Bold", _ => "BarlowCondensed_600SemiBold" };
        return File.Exists(PathOf(name))
            ? new Font(name, new Lazy<TrueTypeFile>(() => Read(name))) { Fallbacks = [Inter(800, BesideTitles, 1)] }
            : Inter(900, 1, Narrowed);
    }

    private static Font Inter(int weight, float scale, float stretch)
    {
        var file = new Lazy<TrueTypeFile>(() => s_inter.Value.MinBy(font => Math.Abs(font.Key - weight)).Value);
        return new Font($"Inter {weight}", file) { Scale = scale, Stretch = stretch, Fallbacks = weight < 700 ? s_eastAsiaText : s_eastAsiaTitle };
    }

    private static Font[] EastAsia(float bolder) =>
        [.. s_eastAsia.Select(font => new Font(font.Name, font.File) { Scale = BesideTitles, Bolder = bolder })];

    private static TrueTypeFile Read(string name) => new(File.ReadAllBytes(PathOf(name)));

    private static string PathOf(string name) => Path.Combine(Folder, name + ".ttf");

    /// <summary>The package holds its fonts inside an assembly: each begins with a table directory that can be told.</summary>
    private static IEnumerable<TrueTypeFile> ReadInter()
    {
        using var stream = typeof(Fonts).Assembly.GetManifestResourceStream("inter.bin")!;
        var data = new byte[stream.Length];
        stream.ReadExactly(data);
        for (var at = 0; at + 400 < data.Length; at++)
        {
            int tables = data[at + 5];
            if (U32(at) != 0x00010000 || data[at + 4] != 0 || tables is < 9 or > 40 || U32(at + 12) != 0x47444546)
                continue;
            long end = 0;
            for (var i = 0; i < tables; i++)
                end = Math.Max(end, (long)U32(at + 20 + 16 * i) + U32(at + 24 + 16 * i));
            if (at + end > data.Length)
                continue;
            yield return new TrueTypeFile(data[at..(int)(at + end)]);
            at += (int)end - 1;
        }

        uint U32(int place) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(place));
    }
}
