namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>The lessons of free roam counted as passed from the first start on, and nobody ever had them. Now they come.</summary>
public sealed class PlayerModel_15_1_0_to_15_2_0() : PlayerMigration("15.2.0", "15.1.0")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        List<string> missed = ["FreeRoamFirstUseCompleted", "FreeRoamFirstGraceTimeCompleted"];
        // Whoever has roamed knows where it begins.
        if ((long?)player["FreeRoamStartedTimestamp"] is not > 0)
            missed.AddRange(["NewFreeRoamModeAddedCompleted", "FreeRoamFirstActivationDone"]);
        foreach (var passed in player.SelectTokens("Checkpoints['Checkpoints','CheckpointTimeStamps']").OfType<JObject>())
            missed.ForEach(lesson => passed.Remove(lesson));

        log.Info(() => "Migration to PlayerModel v15.2.0 complete.");
        return true;
    }
}
