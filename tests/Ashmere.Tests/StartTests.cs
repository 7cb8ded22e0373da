namespace Ashmere.Tests;

public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_fresh_start_leads_over_the_terms_to_the_map()
    {
        using var game = new GameRun(_folder);
        game.GoToMap();
        Assert.Empty(game.Problems);
    }
}
