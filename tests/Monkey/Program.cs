using Monkeys;

// dotnet run -c Release --project tests/Monkey -- LEVEL [MINUTES [SEED]]
switch (args)
{
    // A process of its own, because it may end like in a power cut.
    case [nameof(Life), var folder, var level, var seed, var seconds]:
        new Life(folder, int.Parse(level), int.Parse(seed)).Live(int.Parse(seconds));
        return 0;
    case [var level, .. var more] when int.TryParse(level, out var wanted) && more.Length < 3 && Array.TrueForAll(more, word => int.TryParse(word, out _)):
        return new Evening(wanted, more.Length > 1 ? int.Parse(more[1]) : 1).Run(TimeSpan.FromMinutes(more.Length > 0 ? int.Parse(more[0]) : 60)) ? 0 : 1;
    default:
        Console.Error.WriteLine("Which LEVEL shall the player have? After it may stand how many MINUTES of the game to play (60), and a SEED (1).");
        return 2;
}
