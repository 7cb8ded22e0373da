/*
 * Shows an invitation to a guild and follows the player's answer to its outcome. Init binds a view
 * model whose buttons arrive in Act. Joining goes through a cooldown prompt to OnAnswer, which
 * subscribes to the guild controller and asks for the switch. The outcome returns as a command, as
 * JoinFailed, or as silence that ShowJoiningIndicator ends. The view model's State goes from Open
 * to Asked, Joining and Over, and guards against a second request. Init has to run before any
 * button is used, and Leave takes back the subscriptions.
 */
namespace Ashmere.UX.Popup;

using Ashmere.Model.Analytics;
using static Ashmere.UX.GroupInviteViewModel;

/// <summary>An invitation to a guild, which came with a link.</summary>
public sealed class GroupInvitePopup : PopupBase
{
    /// <summary>
    /// Counted from when the indicator appears, so the popup gives up about 21 seconds after the
    /// request.
    /// </summary>
    private const double PatienceSeconds = 20;

    private GuildInviteInfo _info = null!;
    private GuildController? _guilds;
    private PlayerInfoController _playerInfos = null!;
    private GroupInviteViewModel _invitation = null!;
    private FrameRoutine? _joining;

    public MviController Controller { get; set; } = null!;

    public void Init(GuildInviteInfo info, GuildController guildController, PlayerInfoController playerInfoController)
    {
        // Comes before the fields are replaced, because the handlers have to be removed from the
        // controller they were added to.
        Leave();
        (_info, _guilds, _playerInfos) = (info, guildController, playerInfoController);
        // An empty name tells the view model that the player has no guild of his own.
        Controller.Bind(_invitation = new GroupInviteViewModel(info, guildController.GuildId == Guid.Empty ? "" : guildController.GuildName, Act));
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.GroupInvitePopupOpened, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        Leave();
        StoryManager.Instance.Event(GameEvent.GroupInvitePopupClosed, null);
    }

    private void Act(string action)
    {
        switch (action)
        {
            // A player with a guild gets the warning about switching, one without gets that about
            // joining. Both lead to OnAnswer.
            case "Join" when _guilds!.GuildId != Guid.Empty:
                _guilds.DisplaySwitchCooldownWarningPromptIfNeeded(_invitation.GuildName, OnAnswer);
                break;
            case "Join":
                _guilds!.DisplayJoinCooldownWarningPromptIfNeeded(_invitation.GuildName, OnAnswer);
                break;
            case "Decline":
                PopupManager.Instance.Close(this);
                // Who has tried to join hasn't declined.
                if (_invitation.State == InviteState.Open)
                    Report("friend_invite_declined");
                break;
        }
    }

    private void OnAnswer(bool accepted)
    {
        // A second yes finds State past Open and does nothing, so one request goes out and the
        // handlers are added once.
        if (!accepted || _invitation.State != InviteState.Open)
            return;
        // Handlers and State are set before the request, so that an answer arriving during
        // SwitchGuild is not missed.
        _guilds!.Pipeline.OnCommandExecuted += OnCommandExecuted;
        _guilds.JoinFailed += OnJoinFailed;
        _invitation.State = InviteState.Asked;
        _joining = StartRoutine(ShowJoiningIndicator());
        _guilds.SwitchGuild(_info.GuildDiscovery);
        // A season's reward has to be fetched first, and the player is on his way to it.
        if (_guilds.HasPendingQuestSeasonEndReward())
            PopupManager.Instance.Close(this);
    }

    private IEnumerator ShowJoiningIndicator()
    {
        // An answer within the first second stops the routine, and the indicator never flashes up.
        yield return Wait.Seconds(1);
        _invitation.State = InviteState.Joining;
        yield return Wait.Seconds(PatienceSeconds);
        // The handlers stay in place, so a late success can still close the popup and be reported.
        End("GroupInvitePopup.NoAnswer");
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        switch (command)
        {
            case JoinOpenGuildSuccessfulCommand:
                PopupManager.Instance.Close(this);
                if (!_info.IsNewPlayer)
                    GuildInfoPopup.Open(_info.GuildDiscovery.GuildId, _guilds!, _playerInfos);
                Report("friend_invite_accepted");
                break;
            case GuildFullCommand:
                GuildController.ShowGuildIsFull(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive);
                End("Guild.Join.Error.Full.Message");
                break;
            case RequestJoinGuildCommand:
                // Somebody there opens, but not now.
                End("GroupInvitePopup.RequestSent");
                break;
        }
    }

    private void OnJoinFailed(Guid guildId)
    {
        // A reason that is already shown, such as a full guild, is not replaced by the general
        // refusal.
        if (_invitation.State != InviteState.Over)
            End("GroupInvitePopup.Refused");
    }

    private void End(string message)
    {
        _joining?.Stop();
        (_invitation.State, _invitation.Message) = (InviteState.Over, Localization.Instance.GetText(message));
    }

    private void Leave()
    {
        _joining?.Stop();
        // Null at the first Init. Removing a handler that was never added does nothing, so this
        // may run repeatedly.
        if (_guilds == null)
            return;
        _guilds.Pipeline.OnCommandExecuted -= OnCommandExecuted;
        _guilds.JoinFailed -= OnJoinFailed;
    }

    private void Report(string type) => _guilds!.Pipeline.ExecuteCommand(new UniversalAnalyticsCommand(
        type, new() { ["GuildId"] = _info.GuildDiscovery.GuildId.ToString(), ["SenderId"] = _info.PlayerInfoDiscovery.PlayerId.ToString() }));
}
