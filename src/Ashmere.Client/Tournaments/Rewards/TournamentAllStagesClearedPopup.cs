/*
 * Shows the score of each stage and the total, and puts the team on its places, where the heroes
 * cheer in turn. Initialize clears away the former team, places the new one, starts the cheering
 * and binds the view model. _team holds the placed objects until Dismiss removes them, on closing
 * or at the next Initialize. The button reaches the caller's callback through the view model's
 * Event, which doesn't close the popup itself.
 */
namespace Ashmere.UX.Popup.Tournament;

using Ashmere.Combat;

/// <summary>What an attempt brought in its three stages.</summary>
public sealed class TournamentAllStagesClearedPopup : PopupBase
{
    private const float SecondsBetweenCheers = 0.3f;

    private readonly List<SceneObject?> _team = [];

    public MviController Controller { get; set; } = null!;
    public PopupTierRoot PopupTierRoot { get; set; } = null!;

    /// <summary>Where the heroes stand, from the left.</summary>
    public List<SceneObject> Places { get; set; } = [];

    /// <param name="onClose">The player wants to see his reward, or to go on.</param>
    /// <param name="stageScores">In the order of the stages.</param>
    /// <param name="totalScore">What counts.</param>
    /// <param name="team">Ids of those who fought, in the order of the stages.</param>
    public void Initialize(Action? onClose, IReadOnlyList<int> stageScores, int totalScore, IReadOnlyList<string> team)
    {
        // Initialize may run again without OnClose in between, and the former heroes would then
        // still stand on the places.
        Dismiss();
        // Zip stops at the shorter list: five ids and three places show the first three heroes.
        _team.AddRange(team.Zip(Places, (id, place) => ShownHero.Place(id, place, isLoadout: true)));
        StartRoutine(Cheer());
        Controller.Bind(new TournamentAllStagesClearedViewModel(stageScores, totalScore, onClose)).WithForcedUpdates();
        PopupTierRoot.InitializeTierCount(stageScores.Count);
        PopupTierRoot.SetCurrentTier(stageScores.Count, immediately: false);
        PopupTierRoot.FillCurrentPoint = true;
    }

    public override void OnClose()
    {
        base.OnClose();
        Dismiss();
    }

    /// <summary>One after the other.</summary>
    private IEnumerator Cheer()
    {
        // Goes through a copy, because Dismiss may clear _team during a wait, and a list that
        // changes while it is enumerated throws.
        foreach (var hero in _team.ToArray())
        {
            yield return Wait.Seconds(SecondsBetweenCheers);
            // The hero may have been removed during the wait, so he is checked just before he
            // cheers.
            hero.Alive()?.GetBelow<Animator>()?.SetBool("upgrade", true);
        }
    }

    private void Dismiss()
    {
        _team.ForEach(ShownHero.Remove);
        _team.Clear();
    }

    public sealed class TournamentAllStagesClearedViewModel(IReadOnlyList<int> stageScores, int totalScore, Action? onClaimRewardsClick) : ViewModelBase
    {
        /// <summary>
        /// Stages are numbered from 1, and only the last score gets the plus sign: of three, the
        /// third.
        /// </summary>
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
        public string Text => (ShowPlus ? "+" : "") + TextHelpers.Prettify(StageScore);
    }
}
