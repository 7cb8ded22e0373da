namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>
/// Changes nothing. Players, guilds and safehouses remember what time has ended: an older game would drop that with its next
/// save, so it may not open these.
/// </summary>
public sealed class PlayerModel_15_3_0_to_15_4_0() : PlayerMigration("15.4.0", "15.3.0")
{
    protected override bool Edit(JObject player, ILoggingService log) => false;
}
