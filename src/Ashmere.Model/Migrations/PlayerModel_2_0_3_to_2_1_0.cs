namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Shared models without a command need no entry.</summary>
public sealed class PlayerModel_2_0_3_to_2_1_0() : PlayerMigration("2.1.0", "2.0.3")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        var unused = Get<JObject>(player, "HighestExecutedSharedCommand")?.Properties()
            .Where(entry => ReadText(entry.Value) == "0").ToList();
        unused?.ForEach(entry => entry.Remove());
        return true;
    }
}
