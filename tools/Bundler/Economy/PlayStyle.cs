namespace Bundler.Economy;

/// <summary>How much of the game somebody plays in a day.</summary>
/// <param name="Hours">When there is time for a session; each goes on until the ammunition is spent.</param>
/// <param name="Stashes">Opened on the way, in each session.</param>
/// <param name="Quests">Finished in a day.</param>
/// <param name="SiteEvery">Days between two infested sites.</param>
internal sealed record PlayStyle(string Name, int[] Hours, int Stashes, int Quests, int SiteEvery)
{
    public static readonly PlayStyle Casual = new("Casual", [8, 18, 21], 1, 2, 2);

    public static readonly PlayStyle Keen = new("Keen", [7, 10, 12, 15, 18, 20, 22], 2, 5, 1);
}
