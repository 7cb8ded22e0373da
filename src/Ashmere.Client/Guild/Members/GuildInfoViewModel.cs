namespace Ashmere.UX;

/// <summary>A guild and its members, in the words of this player.</summary>
public abstract class GuildInfoViewModel(GuildController guilds, PlayerInfoController playerInfos) : ViewModelBase
{
    /// <summary>Whether the list of members has come.</summary>
    public bool IsLoaded { get; protected set; }

    public List<GuildMemberViewModel> Members { get; protected set; } = [];

    public List<GuildMemberViewModel> PendingRequests { get; protected set; } = [];

    public bool HasPendingRequests => PendingRequests.Count > 0;

    public abstract string PendingRequestCountLocalized { get; }

    public abstract int MemberCount { get; }

    public string MemberCountLocalized => Text("GuildInfoPopup.MemberList.HeaderFormat", MemberCountWithMax);

    public string MemberCountWithMax => $"{MemberCount}/{MemberCap}";

    public abstract bool IsOpen { get; }

    public string Status => Text(IsOpen ? "GuildInfoPopup.GuildStatus.OpenGuild" : "GuildInfoPopup.GuildStatus.ClosedGuild");

    public abstract string DistanceKm { get; }

    public abstract string GuildName { get; }

    public abstract string GuildTag { get; }

    public abstract string GuildDescription { get; }

    /// <summary>For the emblem.</summary>
    public abstract GuildDiscovery? Details { get; }

    /// <summary>The one thing that the player can do about this guild; nothing if it is his.</summary>
    public List<GuildSearchItem> Joining { get; protected init; } = [];

    public bool IsOwn => Joining.Count == 0;

    public virtual bool CanUnban => false;

    protected GuildController Guilds { get; } = guilds;

    protected PlayerInfoController PlayerInfos { get; } = playerInfos;

    protected int MemberCap { get; } = Ged.Instance.GetConfig<int>("Guild.MemberCap");

    /// <summary>Makes the lists anew.</summary>
    public virtual void Refresh() { }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "ShowActionMenu")
        {
            var member = (GuildMemberViewModel)item!;
            SocialActionPopup.OpenIfValid(Guilds, member.Id, popup => popup.Show(Guilds, new PlayerInbox(member.Id, member.InboxId), member.Name, didAction =>
            {
                if (!didAction)
                    return;
                Refresh();
                PopupManager.Instance.Get<SocialWidget>(widget => widget.Refresh());
            }));
        }

        MarkDirty();
    }

    protected static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);

    protected static string FormatDistance(double metres) => Text("GuildInfoPopup.DistanceValueFormat", (long)Math.Round(metres / 1000));

    /// <summary>Looks up who they are.</summary>
    protected void Load(IEnumerable<Guid> ids, Func<GuildMemberViewModel, GuildMemberViewModel> complete, Action<List<GuildMemberViewModel>> show)
    {
        List<Guid> players = [.. ids];
        PlayerInfos.GetPlayerInfos(players, (portraits, infos) =>
        {
            show([.. players.Select((id, i) => complete(new GuildMemberViewModel
            {
                Id = id,
                InboxId = infos[i].InboxId,
                SortOrder = i + 1,
                Name = DiscoveryClientHelper.GetFilteredName(infos[i], infos[i] == Guilds.Player.Info),
                Level = infos[i].Level > 0 ? infos[i].Level.ToString(System.Globalization.CultureInfo.InvariantCulture) : "",
                Portrait = portraits[i],
                IsThereSpaceLeft = MemberCount < MemberCap,
                Info = infos[i],
                IsSelf = Guilds.IsCurrentPlayer(id),
            }))]);
            MarkDirty();
        });
    }
}
