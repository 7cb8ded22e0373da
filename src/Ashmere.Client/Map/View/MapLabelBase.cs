namespace Ashmere.Map;

using ObjectPool;

/// <summary>A name in the world of the map.</summary>
public abstract class MapLabelBase : PoolableBehaviour
{
    private const int LongestLine = 14, PixelHeight = 48, MostPictures = 256;
    private static readonly Dictionary<string, Picture> s_pictures = [];

    public int Score { get; protected set; }

    /// <summary>Empty while the label lies in the pool.</summary>
    public string Text { get; protected set; } = "";

    /// <summary>Breaks a long name at the blank nearest to its middle.</summary>
    public static string ApplyWordWrap(string text)
    {
        text = text.Trim();
        if (text.Length <= LongestLine)
            return text;
        int middle = text.Length / 2, before = text.LastIndexOf(' ', middle), after = text.IndexOf(' ', middle);
        if (before < 0 && after < 0)
            return text;
        var at = after < 0 || (before >= 0 && middle - before < after - middle) ? before : after;
        return $"{text[..at]}\n{text[(at + 1)..]}";
    }

    public override void Recycle() => Text = "";

    /// <summary>Puts a name on a view, so large that each line has the given height. Equal names share a picture.</summary>
    protected static void Write(PictureView view, string text, float lineHeight)
    {
        // Those in use live on with their labels.
        if (s_pictures.Count > MostPictures)
            s_pictures.Clear();
        if (!s_pictures.TryGetValue(text, out var picture))
            s_pictures.Add(text, picture = TextPicture.Write(text, Fonts.Title(700), PixelHeight, 0.06f));
        var unit = lineHeight / PixelHeight;
        view.Picture = picture;
        view.Size = new(picture.Width * unit, picture.Height * unit);
    }
}
