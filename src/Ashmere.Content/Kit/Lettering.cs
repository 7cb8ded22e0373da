/*
 * Names the type styles that Kit.Text copies into its labels. The presets are shared, and as
 * records they are varied by "with", which makes a copy and leaves the preset as it was.
 */
namespace Ashmere.Content;

/// <summary>The sizes of type. Titles, numbers and buttons are road-sign lettering; what is read is plain.</summary>
public sealed record Lettering(Font Font, float Size, float LineHeight, float Spacing = 0)
{
    public static readonly Lettering Logo = new(Fonts.Title(800), 236, 0.86f, 0.035f);
    public static readonly Lettering Result = new(Fonts.Title(800), 150, 0.9f);
    public static readonly Lettering Display = new(Fonts.Title(800), 92, 0.94f);
    public static readonly Lettering Title = new(Fonts.Title(800), 68, 1);
    public static readonly Lettering Heading = new(Fonts.Title(800), 50, 1.05f);
    public static readonly Lettering Button = new(Fonts.Title(800), 46, 1, 0.01f);
    public static readonly Lettering Subheading = new(Fonts.Title(700), 40, 1.1f);
    /// <summary>
    /// As a single line it may shrink to three fifths, here from 36 to 21.6.
    /// </summary>
    public static readonly Lettering Number = new(Fonts.Title(700), 36, 1);
    public static readonly Lettering Label = new(Fonts.Title(700), 32, 1.1f, 0.02f);
    /// <summary>
    /// Running text gets more line height than the titles, since it often wraps.
    /// </summary>
    public static readonly Lettering Body = new(Fonts.Text(), 30, 1.34f);
    public static readonly Lettering Small = new(Fonts.Text(), 26, 1.32f);
}
