namespace Ashmere.Tests;

using Ashmere.States;
using Ashmere.UX.Popup;

public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_fresh_start_leads_over_the_terms_to_the_map()
    {
        using var game = new GameRun(_folder);
        var terms = game.Popup<AcceptTermsPopup>();
        terms.AcceptButton.Clicked.Tell();
        game.Until(() => GameRun.States.CurrentState is MapViewState && MapState.MasterMapState);
        Assert.Empty(game.Problems);
    }
}
