namespace Bundler.Economy;

/// <summary>What a player has at the end of a day, and what the day brought.</summary>
/// <param name="Power">The average of the best cards, as missions are measured by it.</param>
/// <param name="Reach">The price of the three dearest upgrades among the cards that the player owns.</param>
/// <param name="Waiting">Cards that could rise if there were coins.</param>
internal sealed record DayReport(
    int Day, int Level, int Power, int MissionLevel, int Fights, int Cards, int Upgrades, int CoinsEarned, int Coins, int Reach, int Waiting, int Gems);
