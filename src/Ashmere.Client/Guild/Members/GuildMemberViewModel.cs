/*
 * Holds what one row of a guild's list shows, be it a member or somebody who asks to join. Whoever
 * builds the list fills in the settable values, and the remaining ones are worked out from them on
 * each read. CurrentTime is a stored value, so LastActivity doesn't age until somebody sets it
 * anew.
 */
namespace Ashmere.UX;

/// <summary>Somebody on a guild's list.</summary>
public class GuildMemberViewModel : ViewModelBase
{
    private const long MinuteMs = 60_000, HourMs = 60 * MinuteMs, DayMs = 24 * HourMs, WeekMs = 7 * DayMs;

    public Guid Id { get; set; }
    public Guid InboxId { get; set; }
    public int SortOrder { get; set; }
    public string Name { get; set; } = "";
    public string Rank { get; set; } = "";
    public bool IsMuted { get; set; }
    public string Level { get; set; } = "";
    public PortraitInfo? Portrait { get; set; }
    public bool JoinRequest { get; set; }
    public bool IsThereSpaceLeft { get; set; }
    public PlayerInfoDiscovery? Info { get; set; }

    /// <summary>0 when it doesn't matter.</summary>
    public long LastActivityTimestamp { get; set; }

    /// <summary>When the list was made.</summary>
    public long CurrentTime { get; set; }

    public bool IsSelf { get; set; }

    public bool ShowLevel => Level.Length > 0;

    /// <summary>
    /// The first limit that fits decides, and whole-number division drops the rest: 5,400,000 ms is
    /// under a day and gives 1 hour, not 1.5. A timestamp later than CurrentTime makes the
    /// difference negative and counts as recent.
    /// </summary>
    public string LastActivity => LastActivityTimestamp == 0 ? "" : (CurrentTime - LastActivityTimestamp) switch
    {
        < 10 * MinuteMs => Text("Recently", 10),
        < HourMs and var elapsed => Text("Minutes", elapsed / MinuteMs),
        < DayMs and var elapsed => Text("Hours", elapsed / HourMs),
        < WeekMs and var elapsed => Text("Days", elapsed / DayMs),
        < 4 * WeekMs and var elapsed => Text("Weeks", elapsed / WeekMs),
        _ => Text("AgesAgo"),
    };

    private static string Text(string when, params object[] arguments) => Localization.Instance.GetText($"GuildInfoPopup.LastSeen.{when}", arguments);
}
