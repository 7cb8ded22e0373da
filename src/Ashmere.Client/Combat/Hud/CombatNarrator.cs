using System.Globalization;
using Ashmere.Combat;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Globalization;

namespace Ashmere.UX;

/// <summary>Tells what happens in a fight without end: its waves, the score, and each reward on the way.</summary>
public sealed class CombatNarrator(PlayerModel player, CombatController controller, CombatFeed feed)
{
    private readonly MissionModel _mission = player.Mission!.Ref;
    private readonly List<Bait> _rewardTiers = controller.IsInfiniteMode && !player.Mission!.Ref.IsTournamentMission
        ? BaitHelpers.GetValidBaitList(Ged.Instance, BaitHelpers.GetBaitTypeFromFlavorId(Ged.Instance, player.Mission!.Ref.FlavorId))
        : [];
    private int _rewardIndex;
    private FixedPoint _score;
    private float _multiplier = 1;

    /// <param name="wave">The first one only tells what the fight is about.</param>
    public void ShowWave(int wave, int baseRotlingPowerLevel)
    {
        if (wave != 1)
        {
            int power = PowerCurveHelpers.GetPowerDisplayValue(baseRotlingPowerLevel, ItemRarity.Common, Ged.Instance, 0, 0);
            feed.PostBaitEnemyPowerMessage(power, MessageType.RewardMilestone);
            return;
        }

        var texts = Localization.Instance;
        if (_mission.IsTournamentMission)
            feed.PostBriefing(texts.GetText("Tournament.Briefing.Title", _mission.Tier, _mission.TierCount), texts.GetText("Tournament.Briefing.Body"), MessageType.Prompt);
        else
            feed.PostBriefing(texts.GetText("Bait.Briefing.Title", _mission.Tier, _mission.TierCount), texts.GetText("Bait.Briefing.Body"), MessageType.Prompt);
    }

    /// <summary>Asked every frame.</summary>
    public void Update()
    {
        if (player.Combat is not { InfiniteMode: true } combat || (combat.Score == _score && controller.InfiniteModeScoreMultiplier == _multiplier))
            return;
        (_score, _multiplier) = (combat.Score, controller.InfiniteModeScoreMultiplier);
        long score = (long)_score;
        while (_rewardIndex + 1 < _rewardTiers.Count && score >= _rewardTiers[_rewardIndex + 1].ScoreRequirement)
            feed.PostBaitRewardTierUpMessage(_rewardTiers[++_rewardIndex].RewardLevel, MessageType.RewardMilestone);

        bool hasNext = _rewardIndex + 1 < _rewardTiers.Count;
        string format = _mission.IsTournamentMission ? "f2" : "f1";
        feed.PostScore(
            TextHelpers.Prettify(_score),
            "x" + _multiplier.ToString(format, CultureInfo.InvariantCulture),
            score,
            hasNext ? _rewardTiers[_rewardIndex].ScoreRequirement : score,
            hasNext ? _rewardTiers[_rewardIndex + 1].ScoreRequirement : score);
    }
}
