namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>A match that was being prepared is forgotten.</summary>
public sealed class PlayerModel_1_1_0_to_2_0_3() : PlayerMigration("2.0.3", "1.1.0")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        player["CurrentPvpOpponent"] = null;
        return true;
    }
}
