using Ashmere.Client.Services;
using Ashmere.Model;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

/// <summary>Somebody on a guild's list.</summary>
public class GuildMemberViewModel : ViewModelBase
{
    private const long c_minuteMs = 60_000, c_hourMs = 60 * c_minuteMs, c_dayMs = 24 * c_hourMs, c_weekMs = 7 * c_dayMs;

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

    public string LastActivity => LastActivityTimestamp == 0 ? "" : (CurrentTime - LastActivityTimestamp) switch
    {
        < 10 * c_minuteMs => Text("Recently", 10),
        < c_hourMs and var elapsed => Text("Minutes", elapsed / c_minuteMs),
        < c_dayMs and var elapsed => Text("Hours", elapsed / c_hourMs),
        < c_weekMs and var elapsed => Text("Days", elapsed / c_dayMs),
        < 4 * c_weekMs and var elapsed => Text("Weeks", elapsed / c_weekMs),
        _ => Text("AgesAgo"),
    };

    private static string Text(string when, params object[] arguments) => Localization.Instance.GetText($"GuildInfoPopup.LastSeen.{when}", arguments);
}
