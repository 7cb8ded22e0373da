namespace Bundler.Economy;

/// <summary>How much of the game somebody plays in a day.</summary>
/// <param name="Hours">When there is time for a session; each goes on until the ammunition is spent.</param>
/// <param name="Stashes">Opened on the way, in each session.</param>
/// <param name="Quests">Finished in a day.</param>
/// <param name="SiteEvery">Days between two infested sites.</param>
/// <param name="GuildTier">How high the player's guild climbs at most, a tier in each season. Nobody else is in it.</param>
/// <param name="Boards">Finished by the guild in a week.</param>
/// <param name="CupDivisions">Played in each cup, from the first on.</param>
internal sealed record PlayStyle(
    string Name, int[] Hours, int Stashes, int Quests, int SiteEvery, int GuildTier, int Boards, int CupDivisions)
{
    public static readonly PlayStyle Casual = new("Casual", [8, 18, 21], 1, 2, 2, 1, 1, 1);

    public static readonly PlayStyle Keen = new("Keen", [7, 10, 12, 15, 18, 20, 22], 2, 5, 1, 2, 2, 3);
}
