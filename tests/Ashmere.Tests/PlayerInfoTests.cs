namespace Ashmere.Tests;

using Korvane.Sdk.Cache;
using Vexo.Sdk;

public sealed class PlayerInfoTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void Players_are_known_by_their_cards_and_strangers_never_become_one()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        var players = GameRun.States.GlobalState!.PlayerInfoController!;
        Guid own = players.Pipeline.PublicId, stranger = Guid.NewGuid();
        List<(PortraitInfo Portrait, PlayerInfoDiscovery Info)> answers = [];
        players.GetPortrait(stranger, (portrait, info) => answers.Add((portrait, info)));
        players.GetPortrait(stranger, (portrait, info) => answers.Add((portrait, info)));
        game.Until(() => answers.Count == 2);
        Assert.Equal(PlayerInfoController.UnknownName, answers[0].Info.PlayerName);
        Assert.Same(answers[0].Info, answers[1].Info);
        Assert.NotNull(answers[0].Portrait.Icon);

        // Whoever is asked for a name and cancels is still no number to himself.
        Assert.Equal("You", DiscoveryClientHelper.GetFilteredName(players.Player.Info!, isSelf: true));
        players.UpdatePlayerInfo(players.Player.Info!.PlayerName, null, null, null);
        Assert.Equal("You", DiscoveryClientHelper.GetFilteredName(players.Player.Info, isSelf: true));
        Assert.StartsWith("Player ", DiscoveryClientHelper.GetFilteredName(players.Player.Info, isSelf: false));

        List<PlayerInfoDiscovery> published = [];
        players.PlayerInfoChanged += published.Add;
        players.UpdatePlayerInfo("Ada", null, "Ember", "");
        players.UpdatePlayerInfo(null, null, "Ember", null);
        Assert.Equal(("Ada", "Ember", own), (Assert.Single(published).PlayerName, published[0].BGColorId, published[0].PlayerId));
        Assert.Equal("Ada", players.Player.Info!.PlayerName);
        Assert.Equal("Ada", DiscoveryClientHelper.GetFilteredName(players.Player.Info, isSelf: true));

        // What a second run of the game finds on the device: the player's own card, and no stranger.
        players.SaveInfosToCache(players.Pipeline.Time);
        var later = new PlayerInfoController(players.Player, players.Pipeline);
        Assert.Equal("Ada", later.GetOwnDiscoveryInfo()!.PlayerName);
        var known = false;
        later.GetPortrait(stranger, (_, _) => known = true);
        Assert.False(known);
        later.LoadInfosFromCache(players.Pipeline.Time + 100L * 60 * 24 * 60_000);
        later.UnInit();
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_player_without_a_card_never_becomes_a_stranger()
    {
        using (var before = new GameRun(_folder))
        {
            before.EnterMap();
            GameRun.States.GlobalState!.PlayerInfoController!.Player.Info = null;
        }

        ClientDiscoveryService.ClearAllPlayerDiscoverables();
        ClientContentCache.DeleteAll();

        using var game = new GameRun(_folder);
        game.EnterMap();
        Assert.StartsWith("Player ", GameRun.States.GlobalState!.PlayerInfoController!.GetOwnDiscoveryInfo()!.PlayerName);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Whose_name_cannot_stay_is_asked_until_he_has_another()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        PlayerInfoDiscovery Own() => GameRun.States.GlobalState!.Player!.Info!;
        game.Until(() => Own().NameProfanityStatus == ProfanityStatus.Clean);
        Own().NameProfanityStatus = ProfanityStatus.Profane;
        GameRun.States.ApplyStateTransition("inventory");
        game.Until(() => !GameRun.IsOnMap);
        GameRun.States.ApplyStateTransition("close");
        game.Popup<EnterNamePopup>();
        PopupManager.Instance.Close<EnterNamePopup>();
        game.Run(1);
        game.Popup<EnterNamePopup>().SaveName("Ada");
        PopupManager.Instance.Close<EnterNamePopup>();
        game.Until(() => GameRun.States.CurrentState!.GetParent<MapState>().Controller!.MapInteractive);
        Assert.Equal(("Ada", ProfanityStatus.Clean), (Own().PlayerName, Own().NameProfanityStatus));
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Enter_chooses_a_name_and_does_not_pay_for_it()
    {
        using var game = new GameRun(_folder);
        game.EnterMap(14);
        var players = GameRun.States.GlobalState!.PlayerInfoController!;
        players.UpdatePlayerInfo("Ada", null, null, null);
        PopupManager.Instance.Open<EnterNamePopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Init(players));
        var names = game.Popup<EnterNamePopup>();
        game.Run(1);
        names.NameInput.PlayerNameInputField.Text = "Ida";
        for (var i = 0; i < 3; i++)
            game.Press(Key.Enter);
        Assert.Equal("Ada", players.Player.Info!.PlayerName);
        // Whoever takes it back types on.
        game.Press(Key.Escape);
        game.World.Use<InputService>().Type("s");
        game.Press(Key.Enter);
        game.Click(game.Popup<GenericConfirmationPopup>().YesButton.Owner);
        game.Until(() => players.Player.Info.PlayerName == "Idas");
        Assert.Empty(game.Problems);
    }
}
