namespace Ashmere.Content;

/// <summary>
/// All icons: solid shapes on a grid of 24 units with a margin of 2, round-capped lines of 2.4 to 3.4, and inner detail
/// as a gap of at least 1.5, never as a thin outline. A new one is a field in the file of its topic.
/// </summary>
public static partial class Icons;
