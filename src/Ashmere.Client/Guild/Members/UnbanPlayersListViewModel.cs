/*
 * Lists the players a guild has banned and lets some of them be picked and unbanned. The
 * constructor gathers the ids and asks for the players' infos; until the answer comes, IsLoaded is
 * false and the list empty. After that, Event toggles selections or sends the selected players to
 * the GuildController, and those it accepts leave the list. MarkDirty follows each change.
 */
namespace Ashmere.UX;

/// <summary>Whom the guild has banned.</summary>
public sealed class UnbanPlayersListViewModel : ViewModelBase
{
    private readonly GuildController _guilds;

    public UnbanPlayersListViewModel(GuildController guilds, PlayerInfoController playerInfos)
    {
        (_guilds, Guild) = (guilds, guilds.Guild?.CreateDiscovery(guilds.GuildId));
        // Removals for other reasons than a ban are left out, and without a guild the list of ids
        // is empty.
        List<Guid> ids =
        [
            .. (guilds.Guild?.CurrentBannedMembers ?? []).Where(removal => removal.Reason == GuildMemberRemovalReason.BanRequest).Select(removal => removal.MemberId)
        ];
        // Portraits and infos are matched to the ids by index. The filter on the inbox therefore
        // comes after the Select; before it, the indexes would shift and give players each other's
        // names. SortOrder is the same for all of them: 4 when there are 3 ids.
        playerInfos.GetPlayerInfos(ids, (portraits, infos) =>
        {
            // Nobody can reach a player without an inbox.
            BannedPlayers = [.. ids.Select((id, i) => new GuildBannedPlayerViewModel
            {
                Id = id,
                InboxId = infos[i].InboxId,
                SortOrder = ids.Count + 1,
                Name = DiscoveryClientHelper.GetFilteredName(infos[i], isSelf: false),
                Level = infos[i].Level.ToString(System.Globalization.CultureInfo.InvariantCulture),
                Portrait = portraits[i],
                JoinRequest = true,
                Info = infos[i],
            }).Where(player => player.InboxId != Guid.Empty)];
            IsLoaded = true;
            MarkDirty();
        });
    }

    public bool IsLoaded { get; private set; }

    public List<GuildBannedPlayerViewModel> BannedPlayers { get; private set; } = [];

    public bool HasBannedPlayers => BannedPlayers.Count > 0;

    /// <summary>
    /// False while loading, so that a list still on its way isn't taken for an empty one.
    /// </summary>
    public bool IsEmpty => IsLoaded && !HasBannedPlayers;

    public bool HasBannedPlayersSelected => BannedPlayers.Exists(player => player.IsSelectedForUnbanning);

    public string BannedPlayersCountLocalized => Localization.Instance.GetText("UnbanPopup.BannedPlayers.HeaderFormat", BannedPlayers.Count);

    public string GuildName => _guilds.GuildName;

    /// <summary>For its emblem.</summary>
    public GuildDiscovery? Guild { get; }

    public bool HasGuild => Guild != null;

    public GuildBannedPlayerViewModel? GetUnbannedMember(Guid bannedPlayerId) => BannedPlayers.Find(player => player.Id == bannedPlayerId);

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Select" && item is GuildBannedPlayerViewModel player)
            player.IsSelectedForUnbanning = !player.IsSelectedForUnbanning;
        else if (action == "UnbanSelected" && HasBannedPlayersSelected && SocialHelpers.IsGuildUnbanningEnabled(_guilds.Player, Ged.Instance))
            Unban(BannedPlayers.FindAll(banned => banned.IsSelectedForUnbanning));
        MarkDirty();
    }

    /// <summary>
    /// The players are a list of their own, made by FindAll, so a selection changed while the
    /// answer is awaited doesn't alter who gets removed. On refusal both list and selection stay as
    /// they are.
    /// </summary>
    private void Unban(List<GuildBannedPlayerViewModel> players) => _guilds.Unban([.. players.Select(player => player.Info!)], accepted =>
    {
        if (!accepted)
            return;
        BannedPlayers = [.. BannedPlayers.Except(players)];
        // The answer may come after Event has marked the view, so the shorter list needs a mark of
        // its own.
        MarkDirty();
    });
}
