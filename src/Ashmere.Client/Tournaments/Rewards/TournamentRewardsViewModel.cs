namespace Ashmere.UX.ViewModel.Tournament;

using Ashmere.UX.Popup.Tournament;

/// <summary>What a round brings, for the player's own division and for the top one.</summary>
public sealed class TournamentRewardsViewModel : ViewModelBase
{
    private const float SecondsOfTooltip = 2;

    private readonly Model.Tournament _tournament;
    private readonly int _ownDivision;
    private readonly List<TournamentRewardViewModel> _rewards = [];
    private readonly Dictionary<int, bool> _isLastRound = [];
    private int _visibleDivision;
    private TournamentTabs _tab;

    public TournamentRewardsViewModel(PlayerModel player, Guid publicId, TournamentLookup tournamentLookup, TournamentLeaderboardPath context, long time)
    {
        _ownDivision = Math.Max(0, context.TournamentDivisionIndex);
        tournamentLookup.GetExistingOrEmpty(context, out _tournament, out _, out _);
        CreateRewards(_ownDivision, Math.Max(0, context.TournamentDivisionRoundIndex));
        var top = tournamentLookup.GetTopLeaderboardPathClamped(context.TournamentIndex, time);
        if (!IsTopDivision)
            CreateRewards(top.TournamentDivisionIndex, Math.Max(0, top.TournamentDivisionRoundIndex));
        SwitchDivisions(false);

        void CreateRewards(int divisionIndex, int roundIndex)
        {
            var division = _tournament.Divisions[divisionIndex];
            var round = division.Rounds[roundIndex];
            _isLastRound[divisionIndex] = roundIndex == division.Rounds.Length - 1;
            var gachas = Ged.Instance.Gacha ?? [];
            if (!_isLastRound[divisionIndex])
            {
                if (Find(division.ConsolationGachaName) is { } other)
                    Add(other, TournamentRewardType.Consolation, "ConsolidationGacha", GetName(other));
                if (round.HasPromotions && Find(division.PromotionGachaName) is { } best)
                {
                    var next = Localization.Instance.GetUnformattedText(_tournament.Divisions[divisionIndex + 1].LocalizationId);
                    Add(best, TournamentRewardType.Promotion, "PromotionGacha", round.PromotionsPerGroup, next, GetName(best));
                }
            }

            foreach ((var i, var band) in TournamentExtensions.GetGachaLevelDatas(gachas, division.FinalGachaName).Index())
            {
                (var text, var places) = band.Level switch
                {
                    { End: int.MaxValue } level => ("FinalGachaDescriptionTextRemainder", (object[])[level.Start]),
                    var level when level.End == level.Start + 1 => ("FinalGachaDescriptionTextSingle", [level.Start]),
                    var level => ("FinalGachaDescriptionTextRange", [level.Start, level.End - 1]),
                };
                _rewards.Add(new TournamentRewardViewModel(band.Gacha, player, publicId, context, time, GetText(text, places), TournamentRewardType.Final, divisionIndex, i));
            }

            Gacha? Find(string name) =>
                gachas.Find(gacha => gacha.Name == name && gacha.Level == TournamentExtensions.GetTournamentGachaLevel(gachas, name, wasLastRound: false, playerRank: 1));

            void Add(Gacha gacha, TournamentRewardType type, string text, params object[] values) =>
                _rewards.Add(new TournamentRewardViewModel(gacha, player, publicId, context, time, GetText(text + "DescriptionText", values), type, divisionIndex));
        }
    }

    public enum TournamentTabs
    {
        RoundRewards = 0,
        LastRoundRewards = 1,
    }

    /// <summary>Those of the division and the tab that the player looks at.</summary>
    public List<TournamentRewardViewModel> Rewards { get; private set; } = [];

    public TournamentDivision VisibleTournamentDivision => _tournament.Divisions[_visibleDivision];
    public int VisibleDivisionIndex => _visibleDivision;
    public string DivisionName => Localization.Instance.GetUnformattedText(VisibleTournamentDivision.LocalizationId);
    public bool ShowChampionshipDivision => _visibleDivision != _ownDivision;

    /// <summary>The round isn't the division's last.</summary>
    public bool ShowRoundRewardsTab => !_isLastRound[_visibleDivision];

    public bool IsOnRoundRewards => _tab == TournamentTabs.RoundRewards;
    public bool IsOnLastRoundRewards => !IsOnRoundRewards;

    /// <summary>Above it there is nothing to look at.</summary>
    public bool IsTopDivision => _ownDivision == _tournament.Divisions.Length - 1;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "OnCloseClick":
                PopupManager.Instance.Close<Tooltip>();
                PopupManager.Instance.Close<TournamentRewardsPopup>();
                break;
            case "OnRoundRewards" when sender?.Get<UiToggle>()?.IsOn == true:
                SwitchTabs(TournamentTabs.RoundRewards);
                break;
            case "OnSeasonRewards" when sender?.Get<UiToggle>()?.IsOn == true:
                SwitchTabs(TournamentTabs.LastRoundRewards);
                break;
            case "ShowChampionshipDivision":
                SwitchDivisions(!ShowChampionshipDivision);
                break;
            case "OnRewardItemClick":
                Tooltip.Explain(sender!.Owner, ((TournamentRewardItemViewModel)item!).Name, SecondsOfTooltip);
                break;
        }
    }

    private static string GetText(string id, params object[] values) => Localization.Instance.GetText("TournamentRewardsPopup." + id, values);

    private static string GetName(Gacha gacha) => TournamentClientExtensions.GetLocalizedGachaName(gacha.Name);

    private void SwitchDivisions(bool showTopDivision)
    {
        _visibleDivision = showTopDivision ? _tournament.Divisions.Length - 1 : _ownDivision;
        SwitchTabs(ShowRoundRewardsTab ? TournamentTabs.RoundRewards : TournamentTabs.LastRoundRewards);
    }

    private void SwitchTabs(TournamentTabs tab)
    {
        _tab = tab;
        Rewards = _rewards.FindAll(reward => reward.DivisionIndex == _visibleDivision && (reward.Type == TournamentRewardType.Final) == (tab == TournamentTabs.LastRoundRewards));
        MarkDirty();
    }
}
