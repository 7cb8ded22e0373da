namespace Korvane.Engine;

/// <summary>Makes pictures from the contents of PNG and JPEG files.</summary>
public sealed class PictureReader : WorldService
{
    /// <summary>Answers null for what is no picture. The host sets it; without it every picture is one white pixel.</summary>
    public Func<byte[], Picture?> Decoder { get; set; } = static _ => new Picture(1, 1, [255, 255, 255, 255]);

    /// <summary>The picture, or null with a line in the log when the content is damaged or of another kind.</summary>
    public Picture? Read(byte[] content, string name = "")
    {
        var picture = Decoder(content);
        if (picture == null)
            World.Log.Error($"'{name}' is no PNG or JPEG picture.", this);
        return picture;
    }
}
