namespace Ashmere.UX;

/// <summary>Counts, on the way to the guild, what was said and sent there since the last visit.</summary>
public sealed class ChatButton : SceneComponent
{
    private PlayerController? _playerController;
    private GuildController? _controller;
    private InboxController? _inboxController;

    public SceneObject NewMessageIndicator { get; set; } = null!;

    public UiText NewMessageIndicatorLabel { get; set; } = null!;

    public void Init(PlayerController playerController, GuildController controller, InboxController inboxController)
    {
        Unfollow();
        (_playerController, _controller, _inboxController) = (playerController, controller, inboxController);
        controller.Message += OnMessage;
        controller.MessagesRead += UpdateIndicator;
        controller.ChatButtonRefresh += UpdateIndicator;
        controller.GuildCommandExecuted += OnGuildCommandExecuted;
        inboxController.InboxChanged += OnInboxChanged;
        playerController.InventoryLookup.OnGuildRewardItemsChanged += UpdateIndicator;
        UpdateIndicator();
    }

    protected override void OnEnable() => UpdateIndicator();

    protected override void OnDestroy() => Unfollow();

    private void Unfollow()
    {
        if (_controller == null)
            return;
        _controller.Message -= OnMessage;
        _controller.MessagesRead -= UpdateIndicator;
        _controller.ChatButtonRefresh -= UpdateIndicator;
        _controller.GuildCommandExecuted -= OnGuildCommandExecuted;
        _inboxController!.InboxChanged -= OnInboxChanged;
        _playerController!.InventoryLookup.OnGuildRewardItemsChanged -= UpdateIndicator;
    }

    private void OnMessage(GuildController.ChatMessage message) => UpdateIndicator();

    private void OnGuildCommandExecuted(ISharedCommand? command, Guid senderId) => UpdateIndicator();

    private void OnInboxChanged(Guid brokerId, InboxModel inbox, InboxChangeType change, bool isNew) => UpdateIndicator();

    private void UpdateIndicator()
    {
        if (_controller == null)
            return;
        var count = _controller.NewMessageCount + _inboxController!.CountNotices(_controller, _playerController!.InventoryLookup)
            + (StoryManager.Instance.IsGuildJoinTutorialAvailable() ? 1 : 0);
        NewMessageIndicator.Active = count > 0 && !StoryManager.Instance.HasOngoingFTUE();
        NewMessageIndicatorLabel.Text = count.ToString();
    }
}
