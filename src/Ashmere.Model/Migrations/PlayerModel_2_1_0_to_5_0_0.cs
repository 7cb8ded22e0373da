namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Pending purchases get a date, from which on they can expire.</summary>
public sealed class PlayerModel_2_1_0_to_5_0_0() : PlayerMigration("5.0.0", "2.1.0")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (Get<JObject>(player, "PendingIAPs") is not { } pending)
            return true;
        var now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        player.Add("PendingIAPList", new JArray(pending.Properties().Select(purchase => new JObject
        {
            ["TransactionId"] = purchase.Name,
            ["ShopProductId"] = purchase.Value,
            ["RegisterationDate"] = now,
        })));
        return true;
    }
}
