namespace Bundler.Economy;

using Ashmere.Model.Content;

/// <summary>The economy of the first two weeks as a page for designers.</summary>
internal static class EconomyTable
{
    private const int c_Days = 14;
    private const int c_Seed = 7;

    public static void Write(Ged ged, TextWriter output)
    {
        foreach (var style in new[] { PlayStyle.Casual, PlayStyle.Keen })
        {
            output.WriteLine($"\n## {style.Name}\n");
            output.WriteLine("| Day | Level | Power | Missions won up to | Fights | Cards | Upgrades | Coins earned | Coins left | Three dearest upgrades | Gems |");
            output.WriteLine("|--:|--:|--:|--:|--:|--:|--:|--:|--:|--:|--:|");
            foreach (var day in new Simulation(ged, style, c_Seed).Play(c_Days))
                output.WriteLine(
                    $"| {day.Day} | {day.Level} | {day.Power} | {day.MissionLevel} | {day.Fights} | {day.Cards} | {day.Upgrades} "
                    + $"| {day.CoinsEarned} | {day.Coins} | {day.Reach} | {day.Gems} |");
        }
    }
}
