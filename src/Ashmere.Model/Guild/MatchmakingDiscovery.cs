namespace Ashmere.Model;

using Vexo.Sdk;

public sealed class MatchmakingDiscovery : IConcurrentDiscoverable
{
    public int Rating;
    public int Trophies;
    public string? SeasonId;
    public int Balance;
    public int Bucket;
    public int Matches;
    public Guid PlayerId;

    public string? Etag { get; set; }
}
