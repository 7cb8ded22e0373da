namespace Bundler.Fights;

/// <summary>How one fight went.</summary>
/// <param name="Health">The share that the player kept.</param>
/// <param name="Wave">The last one at a bait.</param>
/// <param name="Wait">The longest time in which nobody was there to shoot at, in seconds.</param>
internal readonly record struct FightReport(bool IsWon, double Seconds, int Shots, int Throwables, double Health, int Wave, double Wait);
