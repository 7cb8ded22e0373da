namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Everybody gets fuel for roaming freely.</summary>
public sealed class PlayerModel_12_0_0_to_13_0_0() : PlayerMigration("13.0.0", "12.0.0")
{
    private const string Fuel = "FreeRoamFuel";

    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (!player.ContainsKey("Inventory"))
            log.Info(() => "Inventory not found at migration, can't add missing FreeRoamFuel item");
        else if (player["Inventory"] is not JArray inventory)
            log.Info(() => "Inventory as JArray not available, can't add missing FreeRoamFuel item");
        else if (!inventory.Any(item => ReadText(item["Id"]) == Fuel))
            inventory.Add(new JObject { ["Amount"] = 1, ["Level"] = 1, ["Id"] = Fuel, ["RefId"] = 0 });
        log.Info(() => "Migration to PlayerModel v13.0.0 complete.");
        return true;
    }
}
