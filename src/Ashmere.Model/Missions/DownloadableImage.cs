namespace Ashmere.Model.Map;

/// <summary>A picture that isn't shipped with the game.</summary>
public sealed class DownloadableImage
{
    public string? Id { get; set; }

    /// <summary>The sprite id under which the picture is known.</summary>
    public string? ImageName { get; set; }

    public string? PlaceholderIcon { get; set; }

    public bool LoadOnStartup { get; set; }

    public string? TextureFormat { get; set; }

    /// <summary>A whole number; anything else means 100.</summary>
    public string? PixelsPerUnit { get; set; }

    public string? Category { get; set; }

    public string? ImageUrl { get; set; }

    public string? SmallImageUrl { get; set; }

    public string? WrapModeU { get; set; }

    public string? WrapModeV { get; set; }
}
