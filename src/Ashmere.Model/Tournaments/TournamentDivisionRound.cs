namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>A round of a division: time to play, then time to finish, then time to settle the scores.</summary>
public sealed class TournamentDivisionRound
{
    private const int MaxPromotionsPerGroup = 200;

    private readonly long _playFreezeDuration;
    private readonly long _scoreFreezeDuration;

    public TournamentDivisionRound() { }

    internal TournamentDivisionRound(
        TournamentDivisionRoundConfig row, long previousEnd, bool isInLastDivision, bool isLast)
    {
        _playFreezeDuration = Math.Max(0, row.PlayFreezeDuration);
        _scoreFreezeDuration = Math.Max(0, row.ScoreFreezeDuration);
        var start = previousEnd + Math.Max(0, row.StartDelay);
        TimeRange = new TimeRange(
            start, start + Math.Max(0, row.PlayDuration) + _playFreezeDuration + _scoreFreezeDuration);

        // The best players meet in one group, and above them there is nowhere to go.
        GroupCount = isInLastDivision ? 1 : Math.Max(1, row.GroupCount);
        PromotionsPerGroup = isInLastDivision || isLast ? 0 : Math.Clamp(row.PromotionsPerGroup, 0, MaxPromotionsPerGroup);
        AttemptGachaName = row.AttemptGachaName;
        CombatConfigId = row.CombatConfigurationId;
        Hooks =
        [
            .. (row.Hooks ?? [])
                .Where(hooks => hooks.Multiplier > 0 && !string.IsNullOrEmpty(hooks.Definitions))
                .Select(hooks => new ScoreHooks(hooks.Multiplier, hooks.Definitions)),
        ];
    }

    /// <summary>From the first moment to the end of the last freeze.</summary>
    public TimeRange TimeRange { get; }

    public int GroupCount { get; }

    public int PromotionsPerGroup { get; }

    public string AttemptGachaName { get; } = "";

    public string CombatConfigId { get; } = "";

    public IReadOnlyList<ScoreHooks> Hooks { get; } = [];

    public TimeRange PlayTimeRange => new(TimeRange.Start, PlayFreezeTimeRange.Start);

    public TimeRange PlayFreezeTimeRange => new(ScoreFreezeTimeRange.Start - _playFreezeDuration, ScoreFreezeTimeRange.Start);

    public TimeRange ScoreFreezeTimeRange => new(TimeRange.End - _scoreFreezeDuration, TimeRange.End);

    public bool CanParticipateIn => !PlayTimeRange.IsEmpty;

    public bool HasPromotions => PromotionsPerGroup > 0;

    public bool IsValid => !TimeRange.IsEmpty;

    public TournamentDivisionRoundState GetState(long time) =>
        time < TimeRange.Start ? TournamentDivisionRoundState.ComingUp
        : time < PlayTimeRange.End ? TournamentDivisionRoundState.Ongoing
        : time < PlayFreezeTimeRange.End ? TournamentDivisionRoundState.PlayFreeze
        : time < TimeRange.End ? TournamentDivisionRoundState.ScoreFreeze
        : TournamentDivisionRoundState.Over;

    /// <summary>Each name to look for, with what it adds to the multiplier of the score.</summary>
    public List<(string Hook, FixedPoint Multiplier)> GetHooksInLists(List<string>? hooksToIgnore) =>
    [
        .. from hooks in Hooks
           from hook in hooks.Hooks
           where hooksToIgnore?.Contains(hook) != true
           select (hook, hooks.MultiplierFactor),
    ];
}
