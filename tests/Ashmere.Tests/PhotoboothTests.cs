namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Combat;

/// <summary>Pictures on a simulated floor, as a developer takes them at his desk.</summary>
public sealed class PhotoboothTests : IDisposable
{
    private readonly GameRun _game = new();

    public PhotoboothTests() => _game.EnterMap(4);

    private PhotoboothController Booth => ((PhotoboothState)GameRun.States.CurrentState!).Photobooth;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_picture_shows_the_hero_as_he_stands_and_nothing_else()
    {
        // A desk by itself doesn't know the way there.
        Assert.False(OpenHero().PhotoboothButton.Owner.Active);
        _game.LayOutFloor();
        Enter();
        var hero = _game.World.Find<CombatHeroView>()!.Transform;
        var yaw = Angles.FromRotation(hero.Rotation).Y;
        Touch((new(360, 640), new(400, 640)));
        Assert.Equal(-10, Angles.Difference(yaw, Angles.FromRotation(hero.Rotation).Y), 0.5f);
        Touch((new(300, 600), new(300, 600)), (new(400, 600), new(544, 600)));
        Assert.Equal(1.2f, hero.LocalScale.X, 0.01f);
        Touch((new(360, 640), new(360, 640)));
        Assert.Equal("2/7", _game.Popup<PhotoboothHUD>().PoseInfo.Text);

        // In the place of a host that draws.
        var isClear = false;
        File.WriteAllText(Booth.FilePath, "old");
        _game.World.Every(FramePhase.EndOfFrame, () =>
        {
            var screen = _game.World.Use<Screen>();
            if (screen.CaptureTo is not { } file)
                return;
            isClear = !File.Exists(file)
                && _game.World.Survivors.Roots.SelectMany(root => root.GetAllBelow<UiButton>()).All(button => button.Owner.GetAbove<PhotoboothHUD>() == null);
            Png.Save(new Picture(9, 16), file);
            screen.CaptureTo = null;
        });
        _game.Tap("Take picture");
        var print = _game.Popup<SharePhotoboothPopup>();
        Assert.True(isClear);
        Assert.NotNull(print.ScreenshotImage.Sprite);
        // Where no folder can be it says so, and the picture waits for another try.
        var folders = _game.World.Use<Folders>();
        var pictures = folders.Pictures;
        folders.Pictures = Path.Combine(Booth.FilePath, "Pictures");
        _game.Tap("Keep");
        Assert.Contains("nothing was lost", _game.Popup<WarningPopup>().MessageLabel.Text);
        _game.Tap("Close");
        _game.Run(1);
        folders.Pictures = pictures;
        _game.Tap("Keep");
        Assert.Contains(pictures, _game.Popup<WarningPopup>().MessageLabel.Text);
        Assert.Single(Directory.GetFiles(pictures));
        _game.Tap("Close");
        _game.Run(1);
        print.OnCloseClicked();
        _game.Run(1);

        _game.Popup<PhotoboothHUD>().OnCloseClicked();
        _game.Popup<CollectionPopup>();
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_picture_that_can_not_be_saved_is_no_success()
    {
        _game.LayOutFloor();
        Enter();
        _game.Tap("Take picture");
        _game.Until(() => GameRun.States.CurrentState is ErrorState, seconds: 40);
        Assert.Equal(ClientStatus.PhotoboothFileOperation, ErrorState.ClientStatus);
        Assert.Contains("Timeout while waiting for photobooth file to be created", Assert.Single(_game.Problems));
    }

    [Theory]
    [InlineData(true, "Ashmere.png")]
    [InlineData(false, "The disk is full.")]
    public void When_the_system_refuses_a_picture_the_player_reads_why_and_plays_on(bool lastOneStays, string reason)
    {
        _game.LayOutFloor();
        Enter();
        if (lastOneStays)
            Directory.CreateDirectory(Path.Combine(Booth.FilePath, "folder"));
        var screen = _game.World.Use<Screen>();
        _game.World.Every(FramePhase.Drawing, () => (screen.CaptureTo, screen.CaptureProblem) = (null, "The disk is full."));
        _game.Tap("Take picture");
        Assert.Contains(reason, _game.Popup<ErrorPopup>().MessageLabel.Text);
        Assert.Contains(reason, Assert.Single(_game.Problems));
        _game.Tap("Reload");
        _game.EnterMap();
    }

    private ItemDetailsPopup OpenHero()
    {
        if (GameRun.States.CurrentState is not InventoryViewState)
            GameRun.States.ApplyStateTransition("inventory");
        _game.Popup<CollectionPopup>();
        var session = GameRun.States.GlobalState!;
        var player = session.Player!;
        PopupManager.Instance.Open<ItemDetailsPopup>(popup => popup.BindItem(player.GetItem(player.CurrentCompanionId!)!, player, session.Pipeline, [], false, true, true, null));
        return _game.Popup<ItemDetailsPopup>();
    }

    /// <summary>Until the hero stands on the floor.</summary>
    private void Enter()
    {
        OpenHero().OnPhotoboothClicked();
        _game.Until(() => GameRun.States.CurrentState is PhotoboothState && _game.World.Find<ARPlacementOutline>() != null);
        _game.Until(() => !PopupManager.Instance.IsOpen<ARIntroPopup>());
        _game.Run(0.5f);
        Touch((new(360, 640), new(360, 640)));
        _game.Until(() => _game.World.Find<CombatHeroView>() != null);
        _game.Run(0.5f);
    }

    private void Touch(params (Vector2 From, Vector2 To)[] fingers)
    {
        var input = _game.World.Use<InputService>();
        for (var i = 0; i < fingers.Length; i++)
            input.Press(i, fingers[i].From);
        _game.Run(0.1f);
        for (var way = 0.125f; way <= 1; way += 0.125f)
        {
            for (var i = 0; i < fingers.Length; i++)
                input.Move(i, Vector2.Lerp(fingers[i].From, fingers[i].To, way));
            _game.Run(0.03f);
        }

        for (var i = 0; i < fingers.Length; i++)
            input.Release(i, fingers[i].To);
        _game.Run(0.1f);
        for (var i = 0; i < fingers.Length; i++)
            input.Leave(i);
        _game.Run(0.1f);
    }
}
