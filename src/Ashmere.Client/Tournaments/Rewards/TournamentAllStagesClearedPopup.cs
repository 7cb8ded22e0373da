namespace Ashmere.UX.Popup.Tournament;

using System.Globalization;

/// <summary>What an attempt brought in its three stages.</summary>
public sealed class TournamentAllStagesClearedPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;
    public PopupTierRoot PopupTierRoot { get; set; } = null!;

    /// <param name="onClose">The player wants to see his reward, or to go on.</param>
    /// <param name="stageScores">In the order of the stages.</param>
    /// <param name="totalScore">What counts.</param>
    public void Initialize(Action? onClose, IReadOnlyList<int> stageScores, int totalScore)
    {
        Controller.Bind(new TournamentAllStagesClearedViewModel(stageScores, totalScore, onClose)).WithForcedUpdates();
        PopupTierRoot.InitializeTierCount(stageScores.Count);
        PopupTierRoot.SetCurrentTier(stageScores.Count, immediately: false);
        PopupTierRoot.FillCurrentPoint = true;
    }

    public sealed class TournamentAllStagesClearedViewModel(IReadOnlyList<int> stageScores, int totalScore, Action? onClaimRewardsClick) : ViewModelBase
    {
        public List<TournamentAllStagesClearedStageScoreViewModel> StageScores { get; } =
            [.. stageScores.Select((score, i) => new TournamentAllStagesClearedStageScoreViewModel(i + 1, score, i == stageScores.Count - 1))];

        public int TotalScore { get; } = totalScore;
        public MviValueAnimator.AnimationValues CountedScore { get; } = new() { EndValue = totalScore, CustomFormat = "N0" };

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            if (action == "ClaimRewards")
                onClaimRewardsClick?.Invoke();
        }
    }

    public sealed class TournamentAllStagesClearedStageScoreViewModel(int number, int stageScore, bool showPlus) : ViewModelBase
    {
        public int Number { get; } = number;
        public int StageScore { get; } = stageScore;
        public bool ShowPlus { get; } = showPlus;
        public string Text => (ShowPlus ? "+" : "") + StageScore.ToString("N0", CultureInfo.InvariantCulture);
    }
}
