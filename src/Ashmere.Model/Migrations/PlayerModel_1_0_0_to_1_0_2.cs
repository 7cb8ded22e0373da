namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Counting the commands of shared models begins anew.</summary>
public sealed class PlayerModel_1_0_0_to_1_0_2() : PlayerMigration("1.0.2", "1.0.0")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        player["HighestExecutedSharedCommand"] = new JObject();
        return true;
    }
}
