namespace Ashmere.Model;

using Korvane.Sdk.Spatial;
using Vexo.Sdk;

/// <summary>A guild's public card, found under the guild's id.</summary>
public sealed partial class GuildDiscovery : ISearchable
{
    public string? Name;

    /// <summary>With the next field: lower case, letters and digits only.</summary>
    public string? SearchSimplifiedName;

    public string? SearchSimplifiedTag;
    public string? Description;
    public string? Tag;
    public int SymbolIcon1Id;
    public int SymbolIcon2Id;
    public int SymbolColor1Id;
    public int SymbolColor2Id;
    public int MemberCount;
    public OrderedDictionary<Guid, GuildRank> MemberRanks = [];
    public bool IsOpen;
    public Point? Location;
    public Guid GuildId;
    public long LastActivityTimestamp;
    public int Tier;
    public bool Excluded;
    public ProfanityStatus NameProfanityStatus;
    public ProfanityStatus TagProfanityStatus;
    public ProfanityStatus DescriptionProfanityStatus;
    public string? Language;
    public int LowestMemberLevel;
    public int HighestMemberLevel;
    public double MedianMemberLevel;
    public double DiscoverableValue;
}
