/*
 * Shows the player's own guild, reading most values live from the GuildController. Member and
 * request lists, and the details, are instead snapshots that Refresh takes: it builds the details
 * at once and starts two loads, each of which replaces its list when it comes back. Event passes
 * the answers to join requests on to the controller and opens the popup for lifting bans.
 */
namespace Ashmere.UX;

/// <summary>The player's own guild, as it is at this moment.</summary>
public sealed class GuildViewModel : GuildInfoViewModel
{
    public GuildViewModel(GuildController guilds, PlayerInfoController playerInfos)
        : base(guilds, playerInfos) => Refresh();

    private GuildDiscovery? _details;

    public GuildModel? Model => Guilds.Guild;

    public override int MemberCount => Model?.Members.Count ?? 0;

    public override string PendingRequestCountLocalized => Text("GuildInfoPopup.PendingRequests.HeaderFormat", Model?.PendingRequestCount ?? 0);

    public override bool IsOpen => Model?.OpenForAll == true;

    public override string DistanceKm => FormatDistance(Guilds.GetDistanceFromPlayer());

    public override string GuildName => Guilds.GuildName;

    public override string GuildTag => Model == null ? "" : $"({DiscoveryClientHelper.GetFilteredTag(Model, Guilds.Pipeline.PublicId, Guilds.GuildId, Ged.Instance.GuildRank!)})";

    public override string GuildDescription =>
        Model == null ? "" : DiscoveryClientHelper.GetFilteredDescription(Model, Guilds.Pipeline.PublicId, Guilds.GuildId, Ged.Instance.GuildRank!);

    public override GuildDiscovery? Details => _details;

    public override bool CanUnban => Guilds.CanUnban(Guid.Empty);

    /// <summary>Those who are known stay in their places until the new lists have come.</summary>
    public override void Refresh()
    {
        // Without a guild nothing is touched, so lists and details from an earlier Refresh stay,
        // while the live values fall back to 0, false or an empty text.
        if (Model is not { } guild)
            return;
        _details = guild.CreateDiscovery(Guilds.GuildId);
        // Whoever may not accept requests gets an empty list of ids, so the callback clears away
        // requests that were shown while the right was still there.
        Load(Guilds.CanAccept() ? guild.PendingRequests.Keys : [], request =>
        {
            request.JoinRequest = true;
            return request;
        }, requests => PendingRequests = requests);
        Load(guild.Members.Keys, member =>
        {
            member.Rank = Guilds.GetRankLocalized(member.Id);
            member.IsMuted = Guilds.Player.IsMuted(member.Id);
            // Zero makes LastActivity an empty text. It is set on purpose for the player's own
            // row, and it is also what a member without a recorded time gets.
            member.LastActivityTimestamp = member.IsSelf ? 0 : guild.LastActiveTimes.GetValueOrDefault(member.Id);
            // Taken along with the timestamp, so that the difference between the two is the age at
            // loading time.
            member.CurrentTime = Guilds.Pipeline.Time;
            return member;
        }, members =>
        {
            Members = members;
            IsLoaded = true;
        });
    }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            // An item of another type fails the guard, and then the base class alone sees the
            // action.
            case "AcceptJoinRequest" when item is GuildMemberViewModel request:
                Guilds.AcceptJoinRequest(request.Id, request.InboxId);
                break;
            case "RejectJoinRequest" when item is GuildMemberViewModel request:
                Guilds.RejectJoinRequest(request.Id, request.InboxId);
                break;
            case "UnbanPlayers":
                PopupManager.Instance.Open<UnbanPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Bind(Guilds, PlayerInfos));
                break;
        }

        base.Event(action, item, sender);
    }
}
