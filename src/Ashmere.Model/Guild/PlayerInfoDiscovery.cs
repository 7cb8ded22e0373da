namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Korvane.Sdk.Analytics.Model;
using Vexo.Sdk;

/// <summary>A player's public card, found under the player's public id.</summary>
public sealed class PlayerInfoDiscovery : IDiscoverable, IAnalyzable
{
    public Guid PlayerId;
    public Guid InboxId;
    public Guid GuildId;
    public string? PlayerName;
    public string? IconId;
    public string? BgId;
    public string? BGColorId;
    public string? HeroId;
    public int Level;
    public int XP;
    public bool Excluded;
    public ProfanityStatus NameProfanityStatus;

    public bool IsProfanityStatusUnknown => NameProfanityStatus == ProfanityStatus.Unchecked;

    public bool IsProfane => NameProfanityStatus == ProfanityStatus.Profane;

    public bool IsClean => NameProfanityStatus == ProfanityStatus.Clean;

    public PlayerInfoDiscovery Clone() => (PlayerInfoDiscovery)MemberwiseClone();

    /// <summary>Whether others would read the same on both.</summary>
    public bool Equals(PlayerInfoDiscovery? other) => other != null
        && (PlayerId, InboxId, GuildId, PlayerName, IconId, BgId) == (other.PlayerId, other.InboxId, other.GuildId, other.PlayerName, other.IconId, other.BgId)
        && (BGColorId, HeroId, Level, XP, NameProfanityStatus) == (other.BGColorId, other.HeroId, other.Level, other.XP, other.NameProfanityStatus);

    public IEmitsRecords GetAnalyticsView() => new PlayerInfoDiscoveryAnalytics(this);

    public void DeleteAnalyticsView() { }
}
