namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A map region that the player visited.</summary>
public sealed class RegionModel : Model
{
    public string Id = null!;
    public long VisitTimeUtcUnixMs;

    public void Init(string regionId, long visitTimeUtcUnixMs)
    {
        Id = regionId;
        VisitTimeUtcUnixMs = visitTimeUtcUnixMs;
    }
}
