/*
 * Steps through the screenshots of a fight and gives the bound view the name, image and waiting
 * time of the reward. CurrentHeadShot is null until PrepareNextHeadShot is first called, and from
 * then on CurrentHeadshotIndex already points to the shot after it.
 */
namespace Ashmere.UX.ViewModel;

using Ashmere.Combat;
using Korvane.Sdk.UX.Globalization;

/// <summary>The best moments of a filmed fight, and what sharing one brings.</summary>
public sealed class ShareMissionViewModel : ViewModelBase
{
    private readonly List<ScreenShot> _screenShots;
    private readonly PlayerModel _player;
    private readonly CommandPipeline _pipeline;
    private readonly Gacha _reward = Ged.Instance.Get<Gacha>("ShareVideoGacha");

    public ShareMissionViewModel(List<ScreenShot> screenShots, PlayerModel player, CommandPipeline pipeline) =>
        (_screenShots, _player, _pipeline) = (screenShots, player, pipeline);

    public ScreenShot? CurrentHeadShot { get; private set; }

    public bool HasMoreHeadShots => _screenShots.Count > 1;

    /// <summary>Of the one that comes next.</summary>
    public int CurrentHeadshotIndex { get; private set; }

    public string LocalizedGachaPackName =>
        string.IsNullOrEmpty(_reward.DisplayName) ? "Missing Gacha Display Name!" : Localization.Instance.GetText(_reward.DisplayName);

    public Sprite? RewardPackImage => string.IsNullOrEmpty(_reward.ChestObject) ? null : SpriteDefinitions.Instance.Get(_reward.ChestObject);

    public string TimeUntilNextRewardText => DateTimeHelpers.LocalizeTime(_player.VideoShares.TimeUntilNextReward(Ged.Instance, _pipeline.Time));

    /// <summary>One after the other, and then at random.</summary>
    public void PrepareNextHeadShot()
    {
        // Needs at least one screenshot; an empty list throws here.
        CurrentHeadShot = _screenShots[CurrentHeadshotIndex++];
        // Chance only picks where to go on after the last shot. Of three, 0, 1 and 2 come first;
        // if it then picks 1, shots 1 and 2 follow before it picks again. A single shot repeats.
        if (CurrentHeadshotIndex == _screenShots.Count)
            CurrentHeadshotIndex = _screenShots.Count > 1 ? Chance.Range(0, _screenShots.Count - 1) : 0;
    }
}
