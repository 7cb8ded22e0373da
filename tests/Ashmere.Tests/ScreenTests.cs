namespace Ashmere.Tests;

using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using Ashmere.Content.Screens;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>Every popup with its example data, in the running game.</summary>
public sealed class ScreenTests(ScreenTests.Session session) : IClassFixture<ScreenTests.Session>
{
    private readonly GameRun _game = session.Game;

    public static TheoryData<string> Popups => [.. SceneDesign.All.OfType<PopupDesign>().Select(d => d.Name)];

    [Theory]
    [MemberData(nameof(Popups))]
    public void Every_screen_opens_again_binds_and_fits_all_it_shows_and_leaves_nothing_behind(string name)
    {
        var popups = PopupManager.Instance.Transform.ChildCount;
        var popup = Show((PopupDesign)SceneDesign.All.First(d => d.Name == name));
        Assert.True(_game.Problems.Count == 0, string.Join("\n", _game.Problems));
        // What isn't open to a new player says so on top of itself.
        if (Find(nameof(FeatureDisabledPopup)) is { } notice && name != nameof(FeatureDisabledPopup))
        {
            Close(notice);
            notice.Owner.Destroy();
        }

        Assert.Equal(popups, PopupManager.Instance.Transform.ChildCount);
        GC.Collect();
        Assert.False(popup?.IsAlive ?? false, $"Something still refers to {name}.");
    }

    [Theory]
    [InlineData(nameof(BackpackPopup))]
    [InlineData(nameof(ItemDetailsPopup))]
    [InlineData(nameof(SafehousePopup))]
    [InlineData(nameof(ShopGachaConfirmationPopup))]
    [InlineData(nameof(UX.Popup.Tournament.TournamentLoadoutConfirmationPopup), false)]
    [InlineData(nameof(BaitPopup), false)]
    public void What_is_docked_is_left_by_a_tap_beside_it_and_by_the_bar_unless_it_asks_something_or_fills_the_window(string name, bool isLeft = true)
    {
        var screen = _game.World.Use<Screen>();
        var size = screen.Size;
        screen.Size = new(1920, 1080);
        var design = (PopupDesign)SceneDesign.All.First(d => d.Name == name);
        design.OpenPreview();
        _game.Until(() => Find(name)?.State == PopupBase.PopupState.Open);
        var popup = Find(name)!;
        _game.Run(1);
        _game.Click(new Vector2(200, 500));
        _game.Run(1);
        Assert.Equal(!isLeft, PopupManager.Instance.IsOpen(popup));

        design.OpenPreview();
        _game.Run(1);
        var tab = PopupManager.Instance.GetFromCache<MapHUD>()!.CollectionButton.Owner;
        Assert.Equal(isLeft, _game.World.Use<InputService>().Reach(tab) != null);
        if (isLeft)
        {
            _game.Click(tab);
            _game.Popup<CollectionPopup>();
            Assert.False(PopupManager.Instance.IsOpen(popup));
            GameRun.States.ApplyStateTransition("close");
            _game.Until(() => GameRun.IsOnMap);
        }
        else
        {
            Close(popup);
        }

        screen.Size = size;
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void All_cards_scroll_about_as_fast_as_an_empty_collection()
    {
        SceneDesign.All.OfType<PopupDesign>().First(d => d.Name == nameof(CollectionPopup)).OpenPreview();
        _game.Run(1);
        var popup = (CollectionPopup)Find(nameof(CollectionPopup))!;
        popup.TabButtons.Buttons.Find(tab => tab.Owner.Name == "AllTab")!.Click();
        var cards = popup.Owner.GetBelow<ScrollView>()!.Content!;
        var all = (CollectionViewModel)popup.Controller.ViewModel!;
        CollectionViewModel[] collections = [new(_ => { }, () => { }) { Tab = all.Tab, ShowsTeam = false, Items = [], AvailableItems = [], UnavailableItems = [] }, all];
        Assert.True(all.Items.Count + all.AvailableItems.Count + all.UnavailableItems.Count > 50);

        // Drawing the map behind would hide what the cards cost.
        long end = 0;
        _game.World.Every(FramePhase.Layout, () => end = Stopwatch.GetTimestamp());
        double[] best = [double.MaxValue, double.MaxValue];
        // In turns, and the best of many, so that a busy machine changes nothing but how many it takes.
        for (var turn = 0; turn < 8 || (turn < 100 && best[1] > 3 * best[0]); turn++)
        {
            popup.Controller.Bind(collections[turn % 2]);
            _game.Run(2);
            for (var i = 0; i < 100; i++)
            {
                cards.AnchoredPosition += new Vector2(0, i < 50 ? 8 : -8);
                var start = Stopwatch.GetTimestamp();
                _game.World.Frame(1 / 30f);
                best[turn % 2] = Math.Min(best[turn % 2], Stopwatch.GetElapsedTime(start, end).TotalMilliseconds);
            }
        }

        Close(popup);
        Assert.True(best[1] <= 3 * best[0], $"All cards take {best[1] / best[0]:0.00} times as long.");
    }

    /// <summary>Answers what was destroyed in the end: displays that the game itself had made already stay.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference? Show(PopupDesign design)
    {
        var popup = Find(design.Name);
        var isOfGame = popup != null;
        // The game may have loaded it without opening it.
        if (popup?.State == PopupBase.PopupState.Open)
            Close(popup);
        // The second one has long words, the third has no spaces between them.
        foreach (var language in (string[])["en-US", "ru-RU", "ja-JP"])
        {
            Localization.Instance.ChangeLanguage(language);
            _game.Until(() => Localization.Instance.CurrentLanguage == language);
            design.OpenPreview();
            _game.Until(() => Find(design.Name)?.State == PopupBase.PopupState.Open);
            popup = Find(design.Name)!;
            // What films a stage for it would fill the window with one colour in the first frame.
            var cameras = popup.Owner.GetAllBelow<StageView>().SelectMany(view => view.Stage.GetAllBelow<Camera>());
            Assert.DoesNotContain(cameras, camera => camera is { Background: CameraBackground.Color, Target: null });
            _game.Run(1);
            Assert.Equal(PopupBase.PopupState.Open, popup.State);
            Assert.Contains(popup.Owner.GetAllBelow<Canvas>(), c => c.DrawList.Count > 0);
            var texts = popup.Owner.GetAllBelow<UiText>();
            Assert.DoesNotContain(texts.Select(t => t.Text), t => t.StartsWith("###", StringComparison.Ordinal));
            Assert.Empty(texts.Where(t => t.IsTooWide).Select(t => t.Text));
            Close(popup);
        }

        if (isOfGame)
            return null;
        popup!.Owner.Destroy();
        _game.Run(0.1f);
        return new WeakReference(popup);
    }

    private void Close(PopupBase popup)
    {
        if (PopupManager.Instance.IsOpen(popup))
            PopupManager.Instance.Close(popup);
        else
            PopupManager.Instance.CloseHud(popup, null);
        _game.Run(1);
        Assert.False(popup.Owner.Active);
    }

    private static PopupBase? Find(string name) =>
        PopupManager.Instance.Transform.Children.Select(c => c.Owner.Get<PopupBase>()).FirstOrDefault(p => p?.GetType().Name == name);

    public sealed class Session : IDisposable
    {
        public Session()
        {
            Game.EnterMap();
            // The map opens its own displays, and makes some pages ahead.
            Game.Run(6);
        }

        internal GameRun Game { get; } = new();

        public void Dispose() => Game.Dispose();
    }
}
