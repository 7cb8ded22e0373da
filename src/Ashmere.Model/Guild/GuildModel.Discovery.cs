namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Spatial;

/// <summary>What others find of the guild.</summary>
public sealed partial class GuildModel
{
    public GuildDiscovery CreateDiscovery(Guid id) => new()
    {
        Name = Name ?? "",
        SearchSimplifiedName = GuildDiscovery.Simplify(Name),
        SearchSimplifiedTag = GuildDiscovery.Simplify(Tag),
        Description = Description ?? "",
        Tag = Tag ?? "",
        SymbolIcon1Id = SymbolIcon1Id,
        SymbolIcon2Id = SymbolIcon2Id,
        SymbolColor1Id = SymbolColor1Id,
        SymbolColor2Id = SymbolColor2Id,
        MemberCount = Members.Count,
        MemberRanks = Members,
        IsOpen = OpenForAll,
        Location = new Point(Longitude, Latitude),
        GuildId = id,
        LastActivityTimestamp = LastActiveTimes.Values.Append(long.Max(0, GuildQuestPreviousCompletedBoardTimeStamp)).Max(),
        Tier = GuildQuestTierLevel,
        Excluded = IsBlacklisted || IsTutorialGuild,
        NameProfanityStatus = NameProfanityStatus,
        TagProfanityStatus = TagProfanityStatus,
        DescriptionProfanityStatus = DescriptionProfanityStatus,
        Language = Language,
        LowestMemberLevel = RecentLowestMemberLevel,
        HighestMemberLevel = RecentHighestMemberLevel,
        MedianMemberLevel = (double)RecentMedianMemberLevel,
        DiscoverableValue = (double)DiscoverableValue,
    };

    /// <summary>Once for each change, from the game of the member who made it.</summary>
    public void PublishDiscovery(SharedCommandContext context)
    {
        if (!IsTutorialGuild && context.SenderId == context.PublicId)
            context.SaveDiscoverable(CreateDiscovery(context.SharedModelId));
    }
}
