namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>The counts of fights move to the blackboard.</summary>
public sealed class PlayerModel_0_0_0_to_0_9_0() : PlayerMigration("0.9.0", "0.0.0", "0.8.0", "0.8.1", "0.8.2", "0.8.3", "0.8.4")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (player.ContainsKey("Blackboard"))
        {
            // Data without an envelope counts as the first version, whatever it is.
            log.Warn(() => "Looks like migration 0.0.0 -> 0.9.0 has already been run - using original data");
            return false;
        }

        var counters = new JObject
        {
            ["Counter.CombatsCompleted"] = (int?)player["CompletedCombats"] ?? 0,
            ["Counter.ARCombatsCompleted"] = (int?)player["CompletedARCombats"] ?? 0,
        };
        player.Remove("CompletedCombats");
        player.Remove("CompletedARCombats");
        player.Add("Blackboard", new JObject { ["CounterValues"] = counters });
        return true;
    }
}
