namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>
/// Changes nothing. Rewards have a new source, and guilds, inboxes and safehouses remember more: an older game would drop that
/// with its next save, so it may not open these.
/// </summary>
public sealed class PlayerModel_15_2_0_to_15_3_0() : PlayerMigration("15.3.0", "15.2.0")
{
    protected override bool Edit(JObject player, ILoggingService log) => false;
}
