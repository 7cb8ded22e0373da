namespace Ashmere.Map.Features;

/// <summary>A map extract that can't be used, for a reason that the player can do something about.</summary>
/// <param name="reason">The end of the text's id, "Map.ExtractProblem." and the reason.</param>
/// <param name="detail">What the text names: a file, a line, a number.</param>
public sealed class MapExtractException(string reason, object? detail = null, Exception? cause = null)
    : IOException($"The map extract can't be used: {reason} {detail} {cause?.Message}".TrimEnd(), cause)
{
    public string Reason => reason;

    public string Describe() => Localization.Instance.GetText("Map.ExtractProblem." + reason, detail ?? "");
}
