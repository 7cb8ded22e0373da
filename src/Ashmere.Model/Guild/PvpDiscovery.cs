namespace Ashmere.Model;

using Vexo.Sdk;

public sealed class PvpDiscovery : IDiscoverable
{
    public Guid PlayerId;
    public Guid InboxId;
    public Guid GuildId;
    public int TeamPowerLevel;
    public List<PvpTeamMember>? Team;
    public List<PvpPerkTalent>? PerkTalents;

    public PvpDiscovery() { }

    public PvpDiscovery(PvpDiscovery from)
    {
        PlayerId = from.PlayerId;
        InboxId = from.InboxId;
        GuildId = from.GuildId;
        TeamPowerLevel = from.TeamPowerLevel;
        Team = [.. from.Team ?? []];
        PerkTalents = [.. from.PerkTalents ?? []];
    }
}
