namespace Ashmere.Tests;

using Ashmere.StoryEngine;

public sealed class FirstFaceTests
{
    [Fact]
    public void As_many_faces_as_there_are_windows_and_one_tap_chooses()
    {
        using var game = new GameRun();
        game.EnterMap();
        Ged.Instance.Get<Item>("HeroVossel").PortraitAlwaysAvailable = true;
        var faces = Ged.Instance.Where<Item>(item => item is { Type: ItemType.Hero, PortraitAlwaysAvailable: true });
        Assert.True(faces.Count > 6);
        Assert.Equal(6, Offer().Count);
        faces[4..].ForEach(face => face.PortraitAlwaysAvailable = false);
        var four = Offer();
        Assert.Equal(faces[..4].Select(face => face.Id), four.Select(cell => cell.ID));

        var isReported = false;
        StoryManager.Instance.GameEventListeners += (e, _) => isReported |= e == GameEvent.PortraitSelectionPopupClosed;
        var players = GameRun.States.GlobalState!.PlayerInfoController!;
        four[2].OnClick();
        Assert.Equal((faces[2].Id, faces[2].Id, true), (players.Player.Info!.IconId, players.Player.Info.HeroId, isReported));
        game.Until(() => !PopupManager.Instance.IsOpen<PortraitSelectionPopup>());
        Assert.Empty(game.Problems);

        List<PortraitSettingsItem> Offer()
        {
            PopupManager.Instance.Open<PortraitSelectionPopup>(popup => popup.Init(GameRun.States.GlobalState!.PlayerInfoController!));
            var popup = game.Popup<PortraitSelectionPopup>();
            game.Run(0.1f);
            return popup.Owner.GetAllBelow<PortraitSettingsItem>();
        }
    }
}
