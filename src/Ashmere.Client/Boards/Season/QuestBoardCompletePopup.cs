using Ashmere.Client.Services;
using Ashmere.GuildQuest;
using Ashmere.Model;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX;

/// <summary>The guild has filled a board: who did it, what it brings, and where it goes on.</summary>
public sealed class QuestBoardCompletePopup : PopupBase
{
    private Action? _onClaimClicked;

    public MviController Controller { get; set; } = null!;

    public void Init(
        GuildQuestController guildQuestController, QuestBoardModel quest, int boardIndex, string guildName, bool alreadyClaimed,
        PlayerInfoController playerInfoController, Action? onClaimClicked)
    {
        _onClaimClicked = onClaimClicked;
        Controller.Bind(new QuestBoardCompleteViewModel(guildQuestController, quest, boardIndex, guildName, alreadyClaimed, playerInfoController));
    }

    public void CloseClicked() => _onClaimClicked?.Invoke();
}
