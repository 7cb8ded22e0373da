/*
 * Wraps one RallyFlagModel for display in the flare list. Times are worked out from the pipeline's
 * clock at each read, so bindings must read again to see them run down, while the portrait is
 * requested on first read and then kept.
 */
namespace Ashmere.UX;

/// <summary>One flare in the list of those that the player can travel to.</summary>
public sealed class GuildRallyFlagView(CommandPipeline pipeline, RallyFlagModel rallyFlag, PlayerInfoController playerInfoController, long expireWarningDuration)
{
    private bool _loadingPortrait;
    private PortraitInfo? _portrait;

    public RallyFlagModel RallyFlag { get; } = rallyFlag;

    /// <summary>Of whoever has lit it; none until it has arrived.</summary>
    public PortraitInfo? Portrait
    {
        get
        {
            if (_portrait == null && !_loadingPortrait)
            {
                // Set before the request, so that an answer arriving at once can still clear it.
                // If the answer is null, the next read asks again.
                _loadingPortrait = true;
                playerInfoController.GetPortrait(RallyFlag.OwnerId, (portrait, _) => (_portrait, _loadingPortrait) = (portrait, false));
            }

            return _portrait;
        }
    }

    public string LocationName => RallyFlag.GetFullDisplayName();

    /// <summary>
    /// Stays true once time has run out, when the difference is zero or negative; TimeLeft stops at
    /// 0 instead.
    /// </summary>
    public bool IsExpiring => RallyFlag.MillisecondsLeft(pipeline.Time) < expireWarningDuration;

    public string TimeLeft => DateTimeHelpers.LocalizeTime(long.Max(0, RallyFlag.MillisecondsLeft(pipeline.Time)));

    public string VisitorCount => Localization.Instance.GetText("RallyFlag.VisitorCount", RallyFlag.VisitorIds.Count);

    public long FlareSocialCooldownTimeLeft => RallyFlagsViewModel.GetCooldownLeft(playerInfoController.Player, pipeline.Time);

    public string FlareSocialCooldownTimeLeftFormatted => DateTimeHelpers.LocalizeTime(FlareSocialCooldownTimeLeft);

    public bool IsFlareSocialCooldownActive => FlareSocialCooldownTimeLeft > 0;
}
