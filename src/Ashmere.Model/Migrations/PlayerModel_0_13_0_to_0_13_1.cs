namespace Ashmere.Model.Migrations;

using System.Globalization;
using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>The levels of missions follow the player's level.</summary>
public sealed class PlayerModel_0_13_0_to_0_13_1() : PlayerMigration("0.13.1", "0.13.0")
{
    private static readonly string[] s_locks =
        ["Locks.EncounterLevelWon", "Locks.RaiderLevelWon", "Locks.InfestedLevelWon"];

    protected override bool Edit(JObject player, ILoggingService log)
    {
        var floor = Math.Max(2, GetLevel(player) - 2);
        var counters = GetOrAdd(GetOrAdd(player, "Blackboard"), "CounterValues");
        foreach (var name in s_locks)
        {
            _ = int.TryParse(ReadText(counters[name]), NumberStyles.Integer, CultureInfo.InvariantCulture, out var level);
            counters[name] = Math.Max(level, floor);
        }

        return true;
    }
}
