namespace Ashmere.UX.Popup.Tournament;

using Ashmere.UX.ViewModel;
using Ashmere.UX.ViewModel.Tournament;

/// <summary>The place that the player reached in a round, and where it leads him. His reward follows.</summary>
public sealed class TournamentRoundResultPopup : PopupBase
{
    private TournamentController _tournamentController = null!;
    private ICardQuests? _guildQuestController, _questsAndBattlePassController;

    public MviController Controller { get; set; } = null!;

    private PlayerModel Player => _tournamentController.PlayerController.Player;

    public void Initialize(
        TournamentLookup tournamentLookup, TournamentLeaderboardPath tournamentContext, TournamentController tournamentController,
        ICardQuests? guildQuestController, ICardQuests? questsAndBattlePassController, int playerRank, bool playerWasPromoted)
    {
        (_tournamentController, _guildQuestController, _questsAndBattlePassController) = (tournamentController, guildQuestController, questsAndBattlePassController);
        var next = tournamentLookup.GetNextTournamentContext(tournamentContext, playerWasPromoted);
        Controller.Bind(new TournamentRoundResultViewModel(
            tournamentLookup, tournamentContext, next, playerRank, playerWasPromoted,
            Player.GetTournamentLoadOut(tournamentContext.TournamentIndex)?.Companions ?? GetBestHeroes(), Player.AwardedRewards.Count > 0, OnCloseClick)).WithForcedUpdates();
    }

    public void OnCloseClick()
    {
        if (Player.AwardedRewards.Count == 0)
        {
            PopupManager.Instance.Close(this);
            return;
        }

        PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(
            _tournamentController.Pipeline, Player, OnReturnFromRewards, RewardPopupType.Basic, collectAllRewards: false));
    }

    /// <summary>The cup, which the chest has covered, shows again where the player is now.</summary>
    public void OnReturnFromRewards()
    {
        PopupManager.Instance.Close(this);
        PopupManager.Instance.Open<TournamentPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(
            _tournamentController, _guildQuestController, _questsAndBattlePassController));
    }

    /// <summary>Who fought is forgotten as soon as the cup is over.</summary>
    private List<string> GetBestHeroes() =>
        [.. _tournamentController.PlayerController.FilterItemsWith(Ged.Instance, ItemType.Hero).OrderByDescending(hero => hero.Level).Take(3).Select(hero => hero.Id)];
}
