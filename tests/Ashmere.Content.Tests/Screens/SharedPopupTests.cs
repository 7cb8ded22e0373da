namespace Ashmere.Content.Tests.Screens;

using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Content.Screens;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;
using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Popup;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>The popups that every part of the game uses, in their own scenes.</summary>
public sealed class SharedPopupTests
{
    private const float Step = 1 / 30f;
    private readonly World _world = new();
    private readonly List<string> _heard = [];

    public SharedPopupTests()
    {
        Localization.Instance = null!;
        AssetHolder.Resources = DesignerAssets.Make;
        _world.Use<Screen>().Size = new(720, 1280);
        _world.SceneSource = SceneDesign.Find;
        _world.Keep(PopupDesign.SharedCamera());
    }

    [Fact]
    public void A_message_offers_the_buttons_that_it_was_given_and_closes_before_they_act()
    {
        var popup = Open<MessagePopup>(p => p.Initialize(
            "Title", "Message", "Go", () => _heard.Add($"go {IsOpen()}"), "Wait", () => _heard.Add("wait"), true, () => _heard.Add("back")));
        Assert.Equal(("Title", "Message", "Go", "Wait"), (popup.TitleLabel.Text, popup.MessageLabel.Text, popup.ButtonText.Text, popup.SecondaryButtonText!.Text));
        _world.SetPaused(true);
        _world.SetPaused(false);
        popup.CloseButton.Click();
        Assert.Equal(["back", "go False"], _heard);

        Open<MessagePopup>(p => p.Initialize("Title", "Message", showCloseButton: true));
        Assert.Equal(("###MessagePopup.CloseButton", false), (popup.ButtonText.Text, popup.SecondaryButton!.Owner.Active));
        popup.SetCloseOnClick(false);
        popup.CloseButton.Click();
        Assert.True(IsOpen());
        Assert.Equal(2, _heard.Count);

        static bool IsOpen() => PopupManager.Instance.IsOpen<MessagePopup>();
    }

    [Fact]
    public void A_question_tells_its_answer_once_it_has_closed()
    {
        var popup = Ask(hideNoButton: true);
        Assert.False(popup.NoButton.Owner.Active);
        popup.YesButton.Click();
        Ask(hideNoButton: false);
        popup.NoButton.Click();
        Assert.Equal(["True, open False", "False, open False"], _heard);

        GenericConfirmationPopup Ask(bool hideNoButton) => Open<GenericConfirmationPopup>(p => p.Show(
            "Yes", "No", "?", "!", yes => _heard.Add($"{yes}, open {PopupManager.Instance.IsOpen<GenericConfirmationPopup>()}"), hideNoButton));
    }

    [Theory]
    [InlineData(30)]
    [InlineData(120)]
    public void The_curtain_falls_equally_fast_at_any_frame_rate(int frameRate)
    {
        TransitionHUD? curtain = null;
        PopupManager.Instance.OpenHud<TransitionHUD>(c => (curtain = c).Init(0, 0, 0, 2.5f));
        while (curtain == null)
            _world.Frame(Step);
        var group = curtain.Owner.GetBelow<UiGroup>()!;
        float passed = 0;
        for (; !curtain.Ready; passed += 1f / frameRate)
            _world.Frame(1f / frameRate);
        Assert.Equal(1, group.Alpha);
        Assert.InRange(passed, 0.14f, 0.3f);
        var (input, middle) = (_world.Use<InputService>(), _world.Use<Screen>().Size / 2);
        Assert.NotNull(input.Under(middle));
        PopupManager.Instance.CloseHud(curtain, null);
        Assert.True(curtain.Ready);
        while (group.Alpha == 1)
            _world.Frame(1f / frameRate);
        // What shows through can be touched.
        Assert.Null(input.Under(middle));
        Run(0.4f);
        Assert.Equal((0, false), (group.Alpha, curtain.Owner.Active));
    }

    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(0.98f, -1)]
    [InlineData(0.02f, 1)]
    [InlineData(0.85f, 0, 2275)]
    public void A_tooltip_stays_on_the_screen_and_points_at_its_target(float place, int shifted, int width = 720)
    {
        _world.Use<Screen>().Size = new(width, 1280);
        var target = AddTarget(new Vector2(place, 0.4f), out var camera);
        PopupManager.Instance.Open<MessagePopup>(PopupManager.OpenFlags.SortOnTop, null);
        Tooltip.Explain(target, "They hear a shot three streets away, and they come in numbers.", 2);
        Tooltip? tooltip;
        while ((tooltip = PopupManager.Instance.GetFromCache<Tooltip>()) == null)
            _world.Frame(Step);
        Run(0.5f);
        Assert.Same(tooltip, PopupManager.Instance.FindTopmostPopup());
        var canvas = tooltip.Owner.GetBelow<Canvas>()!;
        Span<Vector3> corners = stackalloc Vector3[4];
        tooltip.MessageBubble.WorldCorners(corners);
        Assert.InRange(canvas.WorldToScreen(corners[0]).X, 10, width - 10);
        Assert.InRange(canvas.WorldToScreen(corners[2]).X, 10, width - 10);
        Assert.Equal(width * place, canvas.WorldToScreen(tooltip.Arrow.Position).X, 1f);
        Assert.Equal(-shifted, MathF.Sign(tooltip.Arrow.LocalPosition.X));

        Run(1.4f);
        Assert.True(PopupManager.Instance.IsOpen(tooltip));
        Run(0.3f);
        Assert.False(PopupManager.Instance.IsOpen(tooltip));
        Open<Tooltip>(t => t.Init(camera, target, "Stays", 0));
        Run(6);
        Assert.True(PopupManager.Instance.IsOpen(tooltip));
        _world.Use<InputService>().Press(0, new(1, 1));
        _world.Frame(Step);
        Assert.False(PopupManager.Instance.IsOpen(tooltip));
        _world.Use<InputService>().Release(0, new(1, 1));
        Run(0.5f);
        Open<Tooltip>(t => t.Init(camera, target, "Stays", 0));
        target.Active = false;
        _world.Frame(Step);
        Assert.False(PopupManager.Instance.IsOpen(tooltip));
    }

    [Fact]
    public void A_second_tap_on_a_sign_closes_what_it_says()
    {
        var sign = AddTarget(At.Middle, out _);
        sign.Add(new UiHitArea());
        sign.Add(new UiButton()).Clicked.Listen(() => Tooltip.ExplainAbove(sign, "They come in numbers."));
        for (var taps = 1; taps <= 3; taps++)
        {
            _world.Use<InputService>().Press(0, new(360, 640));
            _world.Use<InputService>().Release(0, new(360, 640));
            Run(0.5f);
            Assert.Equal(taps != 2, PopupManager.Instance.IsOpen<Tooltip>());
        }
    }

    [Theory]
    [InlineData(-21, 0, true)]
    [InlineData(-19, 0, false)]
    [InlineData(-1, -101, true)]
    [InlineData(-1, -99, false)]
    [InlineData(-21, 0, false, false)]
    public void A_sheet_that_is_drawn_down_far_or_fast_enough_closes(float y, float speed, bool closes, bool closeable = true)
    {
        if (closeable)
            GameFeatureManager.Instance.Init(new PlayerModel());
        Ged.Instance = new Ged();
        var shelf = Open<PreCombatDialog>(_ => { }).Owner.GetBelow<ShelfBehaviour>()!;
        shelf.CloseListener = () => _heard.Add("closed");
        Run(1);
        Assert.Equal((0f, 1f), (shelf.ScrollRect.Content!.AnchoredPosition.Y, shelf.Background!.Alpha));

        shelf.OnBeginDrag(null!);
        shelf.ScrollRect.Content.AnchoredPosition = new Vector2(0, y);
        shelf.ScrollRect.Velocity = new Vector2(0, speed);
        shelf.OnEndDrag(null!);
        Run(1.5f);
        Assert.Equal(closes, shelf.Closed);
        Assert.Equal(closes ? -shelf.MinimizedHeightPx : 0, shelf.ScrollRect.Content.AnchoredPosition.Y, 0.5f);
        shelf.OnClose();
        Assert.Single(_heard);
        shelf.OpenMinimized();
        Assert.Equal(1, shelf.DismissFloat());
        shelf.SetScrollPos(-125);
        Assert.Equal(0.5f, shelf.DismissFloat());
    }

    [Fact]
    public void A_sheet_leaves_however_often_its_button_is_pressed()
    {
        GameFeatureManager.Instance.Init(new PlayerModel());
        Ged.Instance = new Ged();
        var shelf = Open<PreCombatDialog>(_ => { }).Owner.GetBelow<ShelfBehaviour>()!;
        Run(1);
        for (var press = 0; press < 10; press++)
        {
            shelf.HideDownwards();
            Run(0.1f);
        }

        Assert.True(shelf.Closed);
    }

    private T Open<T>(Action<T> fill) where T : PopupBase
    {
        T? opened = null;
        PopupManager.Instance.Open<T>(p => fill(opened = p));
        while (opened == null)
            _world.Frame(Step);
        _world.Frame(Step);
        return opened;
    }

    private SceneObject AddTarget(Vector2 place, out Camera camera)
    {
        camera = _world.ActiveScene.Add("Camera").Add(new Camera());
        _world.ActiveScene.Add(new UiNode("Screen")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = camera },
            new UiNode("Window") { new WindowFitter(), new UiNode("Target").Size(10, 10).Anchor(place, At.Middle).Out(out var target) }.Fill(),
        });
        _world.Frame(Step);
        return target;
    }

    private void Run(float seconds)
    {
        for (; seconds > 0; seconds -= Step)
            _world.Frame(Step);
    }
}
