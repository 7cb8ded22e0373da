namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Subscriptions are read anew from the store.</summary>
public sealed class PlayerModel_5_0_0_to_6_0_0() : PlayerMigration("6.0.0", "5.0.0")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        Get<JArray>(player, "ProductSubscriptions")?.Clear();
        return true;
    }
}
