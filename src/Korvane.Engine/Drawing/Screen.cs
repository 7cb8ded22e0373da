namespace Korvane.Engine;

using System.Numerics;

/// <summary>The picture that the game draws into: the window, or the whole screen of a phone. The host keeps it up to date.</summary>
public sealed class Screen : WorldService
{
    /// <summary>In pixels.</summary>
    public Vector2 Size { get; set; } = new(1080, 1920);

    /// <summary>What notches and rounded corners take from each edge, in pixels: left, bottom, right, top.</summary>
    public Vector4 Borders { get; set; }

    public float DotsPerInch { get; set; } = 160;

    /// <summary>The largest picture of a 3D world that the device can draw fluently.</summary>
    public Vector2? Limit { get; set; }

    /// <summary>Set it to have the next frame saved there as a PNG file; it is null again then.</summary>
    public string? CaptureTo { get; set; }

    /// <summary>What the system said when that picture couldn't be saved; null when it could.</summary>
    public string? CaptureProblem { get; set; }

    /// <summary>What this frame shows, once it is drawn; null where nobody draws. The host sets it.</summary>
    public Func<Picture?> Capture { get; set; } = static () => null;

    /// <summary>Set while canvases hide everything that cameras see: then nobody needs to draw it.</summary>
    public bool Covered { get; set; }

    /// <summary>Set while the player can only wait for the game: its steps come before its pictures.</summary>
    public bool Loading { get; set; }

    /// <summary>Set while the player has to watch without touching anything.</summary>
    public bool NeverSleeps { get; set; }
}
