namespace Ashmere.Map;

// The less time is left, the warmer it looks.
public partial class MapAssetHolder
{
    /// <summary>For what happens on the map.</summary>
    public List<ThreatColor> ThreatColors { get; set; } = [];

    /// <summary>For the bike, which is there for days.</summary>
    public List<ThreatColor> TolvarsBikeThreatColors { get; set; } = [];

    public static Color GetThreatColor(long totalMinutes, List<ThreatColor> colors) => Find(totalMinutes, colors).BgColor;

    public static string GetThreatAnimatorBoolName(long totalMinutes, List<ThreatColor> colors) => Find(totalMinutes, colors).AnimatorBoolName;

    private static ThreatColor Find(long totalMinutes, List<ThreatColor> colors) =>
        colors.Where(color => !color.IsDefault && color.MinutesLeft > totalMinutes).MinBy(color => color.MinutesLeft) ?? colors.First(color => color.IsDefault);

    /// <param name="IsDefault">For all the time in the world.</param>
    /// <param name="MinutesLeft">It holds while less is left.</param>
    /// <param name="BgColor">What the time stands on.</param>
    /// <param name="AnimatorBoolName">"Critical", "Warning" or "None".</param>
    public sealed record ThreatColor(bool IsDefault, long MinutesLeft, Color BgColor, string AnimatorBoolName);
}
