namespace Ashmere.UX.Popup;

/// <summary>What the player may do to another member. It opens where the finger was.</summary>
public sealed class SocialActionPopup : PopupBase
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private GuildController _guilds = null!;
    private PlayerInbox _target;
    private string _name = "";
    private Action<bool>? _onClosed;

    public UiButton PromoteButton { get; set; } = null!;
    public UiButton TransferLeaderButton { get; set; } = null!;
    public UiButton DemoteButton { get; set; } = null!;
    public UiButton MuteButton { get; set; } = null!;
    public UiButton UnmuteButton { get; set; } = null!;
    public UiButton KickButton { get; set; } = null!;
    public UiButton BanButton { get; set; } = null!;

    /// <summary>Hangs on the upper left corner of the window.</summary>
    public UiRect ButtonContainer { get; set; } = null!;

    private CommandPipeline Pipeline => _guilds.Pipeline;

    /// <summary>Never for the player himself.</summary>
    public static void OpenIfValid(GuildController guildController, Guid targetId, Action<SocialActionPopup> callback)
    {
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.SocialActionButton, tutorialOverrides: true)
            && !guildController.IsCurrentPlayer(targetId))
            PopupManager.Instance.Open(OnTop, callback);
    }

    /// <param name="guildController">Knows the ranks.</param>
    /// <param name="target">The other member.</param>
    /// <param name="targetName">His name.</param>
    /// <param name="onClosed">Hears whether something was done.</param>
    public void Show(GuildController guildController, PlayerInbox target, string targetName, Action<bool>? onClosed)
    {
        (_guilds, _target, _name, _onClosed) = (guildController, target, targetName, onClosed);
        var id = target.PlayerId;
        bool isMuted = guildController.Player.IsMuted(id), isMember = guildController.Guild?.HasMember(id) == true;
        UnmuteButton.Owner.Active = isMember && isMuted;
        MuteButton.Owner.Active = isMember && !isMuted;
        // A leader may do everything, but only to his own people.
        PromoteButton.Owner.Active = isMember && guildController.CanPromote(id);
        TransferLeaderButton.Owner.Active = isMember && guildController.CanTransferLeader(id);
        DemoteButton.Owner.Active = isMember && guildController.CanDemote(id);
        KickButton.Owner.Active = isMember && guildController.CanKick(id);
        BanButton.Owner.Active = isMember && guildController.CanBan(id);
        // The finger is gone, but its place is known.
        var place = World.Use<InputService>().Pointers is [.., var pointer] ? pointer.Position : Vector2.Zero;
        StartRoutine(Place(place));
    }

    public void OnCloseClick() => Close(didAction: false);

    public void OnProfileClick()
    {
        var guilds = _guilds;
        var id = _target.PlayerId;
        Close(didAction: false);
        PopupManager.Instance.Open<PlayerProfilePopup>(OnTop, popup => popup.Init(id, guilds.PlayerInfos, guilds, isReadonly: true));
    }

    public void OnPromoteClick() => Change(_guilds.CanPromote, isPromotion: true);

    public void OnDemoteClick() => Change(_guilds.CanDemote, isPromotion: false);

    public void OnTransferLeaderClick()
    {
        if (_guilds.CanTransferLeader(_target.PlayerId))
            Confirm("TransferLeader", () => Pipeline.ExecuteCommand(new PromoteDemoteGuildRankCommand(_guilds.Player, _target.PlayerId, isPromotion: true)));
        else
            Close(didAction: false);
    }

    public void OnKickClick() => Remove("Kick", _guilds.CanKick, permanent: false);

    public void OnBanClick() => Remove("Ban", _guilds.CanBan, permanent: true);

    public void OnMuteClick() => Do(new MutePlayerCommand(_guilds.Player, _target.PlayerId));

    public void OnUnmuteClick() => Do(new UnmutePlayerCommand(_guilds.Player, _target.PlayerId));

    private static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);

    private void Change(Func<Guid, bool> isAllowed, bool isPromotion)
    {
        // The guild may have changed since the menu opened.
        if (isAllowed(_target.PlayerId))
            Do(new PromoteDemoteGuildRankCommand(_guilds.Player, _target.PlayerId, isPromotion));
        else
            Close(didAction: false);
    }

    private void Remove(string action, Func<Guid, bool> isAllowed, bool permanent)
    {
        if (isAllowed(_target.PlayerId))
            Confirm(action, () => Pipeline.ExecuteCommand(
                new KickGuildMemberCommand(_guilds.Player, _target, Text($"Guild.{action}.Chat.Notification", _name), permanent)));
        else
            Close(didAction: false);
    }

    private void Do(IModelCommand command)
    {
        Pipeline.ExecuteCommand(command);
        Close(didAction: true);
    }

    private void Confirm(string action, Action onYes) => PopupManager.Instance.Open<GenericConfirmationPopup>(OnTop, popup => popup.Show(
        Text("GenericConfirmationPopup.Yes"),
        Text("GenericConfirmationPopup.No"),
        Text($"GenericConfirmationPopup.{action}", _name),
        Text($"GenericConfirmationPopup.{action}.Header", _name),
        accepted =>
        {
            if (accepted)
                onYes();
            Close(accepted);
        },
        hideNoButton: false));

    private void Close(bool didAction)
    {
        PopupManager.Instance.Close<SocialActionPopup>();
        var onClosed = _onClosed;
        _onClosed = null;
        onClosed?.Invoke(didAction);
    }

    /// <summary>Its upper left corner is where the finger was, as far as the screen has room for it.</summary>
    private IEnumerator Place(Vector2 pixel)
    {
        ButtonContainer.AnchoredPosition = new Vector2(-2000, 0);
        yield return null;
        var room = (UiRect)ButtonContainer.Parent!;
        var at = (room.FromScreen(pixel) ?? Vector2.Zero) - room.Corner;
        ButtonContainer.AnchoredPosition = new Vector2(
            float.Clamp(at.X, 0, MathF.Max(0, room.Width - ButtonContainer.Width)),
            float.Clamp(at.Y, MathF.Min(ButtonContainer.Height, room.Height), room.Height) - room.Height);
    }
}
