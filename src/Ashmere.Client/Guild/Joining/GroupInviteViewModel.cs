namespace Ashmere.UX;

/// <param name="info">Who invites where.</param>
/// <param name="oldGuild">The one that the player would leave, or nothing.</param>
/// <param name="act">Hears what the player does.</param>
public sealed class GroupInviteViewModel(GuildInviteInfo info, string oldGuild, Action<string> act) : ViewModelBase
{
    private readonly int _memberCap = Ged.Instance.GetConfig<int>("Guild.MemberCap");

    public enum InviteState
    {
        /// <summary>The player hasn't answered yet.</summary>
        Open,

        /// <summary>Mostly the guild lets him in at once.</summary>
        Asked,
        Joining,

        /// <summary>Nothing more comes of it here; <see cref="Message"/> tells why.</summary>
        Over,
    }

    public InviteState State { get; set; }

    public string Message { get; set; } = "";

    public bool HasMessage => Message.Length > 0;

    public string Title => Text((info.IsNewPlayer, Guild.IsOpen) switch
    {
        (true, true) => "GroupInvitePopup.Title.NewPlayer.OpenGroup",
        (true, false) => "GroupInvitePopup.Title.NewPlayer.ClosedGroup",
        _ => "GroupInvitePopup.Title.OldPlayer",
    });

    public string InviterName => DiscoveryClientHelper.GetFilteredName(info.PlayerInfoDiscovery, isSelf: false);

    public PortraitInfo InviterPortrait => info.PlayerPortraitInfo;

    /// <summary>For the emblem.</summary>
    public GuildDiscovery Guild => info.GuildDiscovery;

    public string GuildName => DiscoveryClientHelper.GetFilteredName(Guild, canEditDetails: false);

    public string MemberCount => $"{Guild.MemberCount} / {_memberCap}";

    public string Description => DiscoveryClientHelper.GetFilteredDescription(Guild, canEditDetails: false);

    public bool IsClosedGroup => !Guild.IsOpen;

    public bool ShowsSwitchWarning => oldGuild.Length > 0 && State == InviteState.Open;

    public string SwitchWarning => Text("GroupInvitePopup.SwitchGroupsWarning", oldGuild, GuildName);

    public bool CanJoin => State == InviteState.Open;

    public bool IsJoining => State == InviteState.Joining;

    public string DeclineText => Text(State == InviteState.Open ? "GroupInvitePopup.Decline" : "Popup.Button.Close");

    public override void Event(string action, object? item, MviBindingBase? sender) => act(action);

    private static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);
}
