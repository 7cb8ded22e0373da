namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>The data stayed the same.</summary>
public sealed class PlayerModel_0_11_0_to_0_13_0() : PlayerMigration("0.13.0", "0.11.0", "0.11.1", "0.11.2", "0.12.0", "0.12.1")
{
    protected override bool Edit(JObject player, ILoggingService log) => false;
}
