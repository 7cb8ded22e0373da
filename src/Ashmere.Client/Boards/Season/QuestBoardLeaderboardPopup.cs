/*
 * Opens the season's ranking and keeps it up to date while it is shown. Init subscribes to the
 * controller, binds a new view model and asks for the ranking; each update then makes the view
 * model read its boards again, until OnClose ends the subscription.
 */
namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

/// <summary>How the guilds stand in this season, and how the last one ended.</summary>
public sealed class QuestBoardLeaderboardPopup : PopupBase
{
    private GuildQuestController? _controller;
    private QuestLeaderboardViewModel _viewModel = null!;

    public MviController Controller { get; set; } = null!;

    /// <summary>With the guild's latest score.</summary>
    public static void Open(GuildQuestController controller, GuildController guildController, PlayerInfoController playerInfoController) =>
        PopupManager.Instance.Open<QuestBoardLeaderboardPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
        {
            if (guildController.Guild is { } guild)
                guildController.Pipeline.ExecuteCommand(new RefreshBoardScoreCommand { GuildId = guildController.GuildId, BoardId = guild.GuildQuestBoardForCurrentTier });
            popup.Init(controller, guildController, playerInfoController);
        });

    public void Init(GuildQuestController controller, GuildController guildController, PlayerInfoController playerInfoController)
    {
        // Has to come before the field is replaced: a second Init would otherwise leave the
        // handler on the earlier controller, or add it twice to the same one.
        Unfollow();
        _controller = controller;
        controller.LeaderboardUpdated += OnLeaderboardUpdated;
        _viewModel = new QuestLeaderboardViewModel(controller, guildController, playerInfoController);
        Controller.Bind(_viewModel);
        // Sent last, so that the handler and the view model it uses are both in place when an
        // update is raised.
        guildController.Pipeline.ExecuteCommand(new GetQuestLeaderboardCommand(controller.GuildQuest?.LeaderboardId ?? ""));
    }

    public override void OnClose()
    {
        base.OnClose();
        Unfollow();
    }

    private void Unfollow() => _controller?.LeaderboardUpdated -= OnLeaderboardUpdated;

    private void OnLeaderboardUpdated()
    {
        // The event doesn't say which ranking has changed, so both are read again.
        _viewModel.UpdateCurrentBoard();
        _viewModel.UpdatePreviousBoard();
    }
}
