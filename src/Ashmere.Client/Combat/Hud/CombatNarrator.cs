namespace Ashmere.UX;

using Ashmere.Combat;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Globalization;

/// <summary>Tells of those for whom help comes too late, and what happens in a fight without end: its waves, the score, each reward on the way.</summary>
public sealed class CombatNarrator(PlayerModel player, CombatController controller, CombatFeed feed)
{
    private readonly MissionModel _mission = player.Mission!.Ref;
    private readonly List<Bait> _rewardTiers = controller.IsInfiniteMode && !player.Mission!.Ref.IsTournamentMission
        ? BaitHelpers.GetValidBaitList(Ged.Instance, BaitHelpers.GetBaitTypeFromFlavorId(Ged.Instance, player.Mission!.Ref.FlavorId))
        : [];
    private readonly CompanionCalls? _calls = player.Combat is { InfiniteMode: false } ? new(player, controller, feed) : null;
    private readonly (int Before, int Best)? _attempt = GetAttempt(player);
    private int _rewardIndex, _rescueesLeft = player.Combat!.GetAliveRescuees().Count;
    private FixedPoint _score;
    private float _multiplier = 1;

    /// <param name="wave">The first one only tells what the fight is about.</param>
    public void ShowWave(int wave, int baseRotlingPowerLevel)
    {
        if (wave != 1)
        {
            var power = PowerCurveHelpers.GetPowerDisplayValue(baseRotlingPowerLevel, ItemRarity.Common, Ged.Instance, 0, 0);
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
        if (_rescueesLeft > 0 && player.Combat is { } fight)
            TellOfRescuees(fight.GetAliveRescuees().Count);
        _calls?.Update();
        if (player.Combat is not { InfiniteMode: true } combat || (combat.Score == _score && controller.InfiniteModeScoreMultiplier == _multiplier))
            return;
        (_score, _multiplier) = (combat.Score, controller.InfiniteModeScoreMultiplier);
        var score = (long)_score;
        while (_rewardIndex + 1 < _rewardTiers.Count && score >= _rewardTiers[_rewardIndex + 1].ScoreRequirement)
            feed.PostBaitRewardTierUpMessage(_rewardTiers[++_rewardIndex].RewardLevel, MessageType.RewardMilestone);

        var multiplier = _multiplier.ToString(_mission.IsTournamentMission ? "f2" : "f1", Localization.Instance.Culture);
        // All stages of an attempt together may beat the best one.
        (var now, var from, var to) = (score, score, score);
        if (_attempt is { } attempt)
            (now, from, to) = (attempt.Before + score, attempt.Before, attempt.Best);
        else if (_rewardIndex + 1 < _rewardTiers.Count)
            (from, to) = (_rewardTiers[_rewardIndex].ScoreRequirement, _rewardTiers[_rewardIndex + 1].ScoreRequirement);
        feed.PostScore(TextHelpers.Prettify(_score), "x" + multiplier, now, from, to);
    }

    private void TellOfRescuees(int left)
    {
        var texts = Localization.Instance;
        if (left < _rescueesLeft)
            feed.PostNote(left == 0 ? texts.GetText("Combat.Rescuee.NobodyLeft") : texts.GetText("Combat.Rescuee.Died"), MessageType.Default);
        _rescueesLeft = left;
    }

    /// <summary>What the stages before this one brought, and the best attempt of the round; null outside of tournaments.</summary>
    private static (int Before, int Best)? GetAttempt(PlayerModel player)
    {
        var mission = player.Mission!.Ref;
        if (!mission.IsTournamentMission || !TournamentParser.TryParseMissionId(mission.Id, out var tournament, out _, out _, out _))
            return null;
        var lookup = Ged.Instance.TournamentLookup;
        var before = 0;
        for (var stage = 1; stage < mission.Tier; stage++)
            before += player.GetTournamentAttemptStageScore(lookup, tournament, stage);
        return (before, player.GetTournamentRoundHighScore(lookup, tournament));
    }
}
