namespace Ashmere.Model;

/// <summary>How a quest's reward was rolled, so that a screen can roll the same again.</summary>
public sealed class QuestsProgressGachaModel
{
    public string? SeedId;
    public string? PreferredGachaName;
    public int PreferredGachaLevel;
    public long Time;
}
