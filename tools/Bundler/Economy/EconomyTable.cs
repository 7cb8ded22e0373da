namespace Bundler.Economy;

using Ashmere.Model;
using Ashmere.Model.Content;

/// <summary>The economy as a page for designers: the first two weeks, then each fourth one up to the last level.</summary>
internal static class EconomyTable
{
    private const int FirstDays = 14;
    private const int LaterDays = 28;
    private const int Seed = 7;

    public static void Write(Ged ged, List<BattlePassMilestone> lights, TextWriter output)
    {
        foreach (var style in new[] { PlayStyle.Casual, PlayStyle.Keen })
        {
            output.WriteLine($"\n## {style.Name}\n");
            output.WriteLine("| Day | Level | Power | Missions won up to | Fights | Cards | Upgrades | Coins earned | Coins left | Three dearest upgrades | "
                + "Cards short of coins | Gems |");
            output.WriteLine("|--:|--:|--:|--:|--:|--:|--:|--:|--:|--:|--:|--:|");
            var days = new Simulation(ged, lights, style, Seed).Play().ToList();
            foreach (var day in days.Where(day => day.Day <= FirstDays || day.Day % LaterDays == 0 || day == days[^1]))
                output.WriteLine(
                    $"| {day.Day} | {day.Level} | {day.Power} | {day.MissionLevel} | {day.Fights} | {day.Cards} | {day.Upgrades} "
                    + $"| {day.CoinsEarned} | {day.Coins} | {day.Reach} | {day.Waiting} | {day.Gems} |");
        }
    }
}
