namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>The data stayed the same.</summary>
public sealed class PlayerModel_0_9_0_to_0_10_0() : PlayerMigration("0.10.0", "0.9.0", "0.9.1")
{
    protected override bool Edit(JObject player, ILoggingService log) => false;
}
