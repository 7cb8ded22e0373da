/*
 * Describes a guild by its GuildDiscovery, the summary that a search yields. The constructor
 * starts loading the members whose ids the summary lists, and IsLoaded turns true when they have
 * come; name, tag and description are filtered on each read. Joining is left to a single
 * GuildSearchItem.
 */
namespace Ashmere.UX;

/// <summary>Somebody else's guild, as its card describes it.</summary>
public sealed class GuildPublicViewModel : GuildInfoViewModel
{
    private readonly GuildDiscovery _guild;

    public GuildPublicViewModel(GuildDiscovery guild, GuildController guilds, PlayerInfoController playerInfos)
        : base(guilds, playerInfos)
    {
        _guild = guild;
        Joining = [new GuildSearchItem(guild, guilds, playerInfos)];
        Load(guild.MemberRanks.Keys, member =>
        {
            // The indexer throws for an unknown id, so the members loaded must be those whose ids
            // are the keys of MemberRanks, as passed to Load.
            member.Rank = Text($"GuildRank.{guild.MemberRanks[member.Id]}");
            return member;
        }, members =>
        {
            Members = members;
            IsLoaded = true;
        });
    }

    public override int MemberCount => _guild.MemberCount;

    public override string PendingRequestCountLocalized => "";

    public override bool IsOpen => _guild.IsOpen;

    public override string DistanceKm => _guild.Location == null ? "" : FormatDistance(Guilds.GetDistanceFromPlayer(_guild.Location));

    public override string GuildName => DiscoveryClientHelper.GetFilteredName(_guild, canEditDetails: false);

    public override string GuildTag => $"({DiscoveryClientHelper.GetFilteredTag(_guild, canEditDetails: false)})";

    public override string GuildDescription => DiscoveryClientHelper.GetFilteredDescription(_guild, canEditDetails: false);

    public override GuildDiscovery Details => _guild;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        // The item acts by its state at the moment of the tap, and the base class still gets the
        // action afterwards.
        if (action == "JoinGuild")
            Joining[0].Act();
        base.Event(action, item, sender);
    }
}
