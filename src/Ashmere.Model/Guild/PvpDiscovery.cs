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
}
