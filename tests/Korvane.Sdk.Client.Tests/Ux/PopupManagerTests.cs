/*
 * Exercises the popup stack in a simulated world where each popup comes from a scene named after
 * its type. The constructor supplies these scenes from the private nested classes below and
 * records focus changes in _events. Opening is asynchronous: the Open helper sends the request,
 * runs frames and returns the popup its callback received. Tests that look at a state in the
 * middle of loading or moving call the manager directly and run frames themselves.
 */
namespace Korvane.Sdk.Client.Tests;

using System.Collections;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using Flags = Korvane.Sdk.UX.Popup.PopupManager.OpenFlags;

public sealed class PopupManagerTests
{
    private readonly World _world = new();
    private readonly PopupManager _popups;
    private readonly List<string> _events = [];

    public PopupManagerTests()
    {
        // A popup type must be nested here and not public to be found. A name that matches none,
        // such as "Street", gives a scene with one empty object.
        _world.SceneSource = name => typeof(PopupManagerTests).GetNestedType(name, System.Reflection.BindingFlags.NonPublic) is { } type
            ? [Scene((PopupBase)Activator.CreateInstance(type)!)]
            : [new SceneObject("empty")];
        _popups = PopupManager.Instance;
        // The argument is null when no popup has focus, which is recorded as "focus " with nothing
        // after it.
        _popups.FocusChanged += p => _events.Add("focus " + p?.GetType().Name);
    }

    [Fact]
    public void Popups_hide_what_lies_below_and_give_it_back()
    {
        var a = Open<A>();
        // A popup opened hidden gets no focus entry, as the list asserted below shows.
        Assert.False(Open<Waiting>(Flags.OpenHidden).Visible);
        var b = Open<B>(Flags.Additive);
        Assert.True(a.Visible && b.Visible);
        // Without Additive, C hides both popups below it. When it closes, B alone returns, and A
        // has to wait until B closes too.
        var c = Open<C>();
        Assert.Equal((false, false, true), (a.Visible, b.Visible, c.Visible));
        Assert.False(a.Owner.Active);

        _popups.Close(c);
        Run();
        Assert.Equal((false, true, false), (a.Visible, b.Visible, c.Visible));
        Assert.Equal(["focus A", "focus B", "focus C", "focus B"], _events);
        // No frames run before the next assertion: with nothing moving, A is shown within Close.
        _popups.Close(b);
        Assert.True(a.Visible);
        _popups.CloseAll();
        Run();
        Assert.Equal(0, _popups.GetOpenPopupCount());
        Assert.Equal("focus ", _events[^1]);
        // A closed popup is kept, so opening it again gives back the same instance.
        Assert.Same(a, Open<A>());
    }

    [Fact]
    public void The_page_that_covers_a_warning_closes_before_it()
    {
        var warning = Open<A>(Flags.SortOnTop | Flags.Additive);
        var page = Open<B>();
        // The page was opened later and not additively, so it goes first although the warning
        // sorts on top.
        _popups.CloseTop();
        Run();
        Assert.Equal((true, false), (warning.Visible, page.Visible));
        _popups.CloseTop();
        Run();
        Assert.Equal(0, _popups.GetOpenPopupCount());
    }

    [Fact]
    public void What_is_asked_of_a_popup_while_it_loads_happens_in_order()
    {
        // The scene hasn't loaded yet, so both openings and the close are queued. IsOpen and Close
        // already count the popup as open.
        _popups.Open<A>(p => _events.Add("first"));
        _popups.Open<A>(p => _events.Add("second"));
        Assert.True(_popups.IsOpen<A>());
        Assert.True(_popups.Close<A>(p => _events.Add("closed")));
        Run();
        // The second opening reuses the popup: it runs its own callback and reports focus again,
        // but only one child remains.
        Assert.Equal(["first", "focus A", "second", "focus A", "focus ", "closed"], _events);
        Assert.False(_popups.IsOpen<A>());
        Assert.Single(_popups.Transform.Children);
    }

    /// <summary>
    /// The scene change comes 0, 1 or 2 frames after the request, to meet the load at different
    /// stages.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_popup_arrives_though_the_game_goes_to_another_scene_while_it_loads(int frames)
    {
        List<string> problems = [];
        _world.Log.Written += (text, _, kind) => problems.AddRange(kind >= LogKind.Error ? [text] : []);
        _popups.Open<A>(_ => _events.Add("open"));
        for (var i = 0; i < frames; i++)
            _world.Frame(0.1f);
        _world.LoadScene("Street");
        Run();
        Assert.True(_popups.IsOpen<A>());
        Assert.Contains("open", _events);
        Assert.Empty(problems);
    }

    [Fact]
    public void A_derived_popup_is_another_one()
    {
        // Popups are told apart by their exact type, so an open Derived doesn't answer for its
        // base class.
        var derived = Open<Derived>();
        Assert.False(_popups.IsOpen<Basic>());
        Assert.NotSame(derived, Open<Basic>());
    }

    [Fact]
    public void Each_close_is_told_once_unless_the_stack_is_cleared()
    {
        _popups.PopupClosed += p => _events.Add("closed " + p.GetType().Name);
        var a = Open<A>();
        Open<B>();
        // Closing A also closes B above it, and B is told first. The second call finds A closed
        // and tells nothing.
        _popups.Close(a);
        _popups.Close(a);
        Open<C>();
        _popups.Close<C>();
        Assert.Equal(["closed B", "closed A", "closed C"], _events.Where(e => e.StartsWith("closed", StringComparison.Ordinal)));
        // Earlier entries include "closed A", so they must go before checking that CloseAll raises
        // no PopupClosed for it.
        _events.Clear();
        Open<A>();
        _popups.CloseAll();
        Assert.DoesNotContain("closed A", _events);
    }

    [Fact]
    public void Parts_bring_their_movement_and_nothing_can_be_touched_before_it_ends()
    {
        var a = Open<A>();
        var b = Open<B>();
        _popups.Close(b);
        Run();
        // B was opened and closed once so that its kept instance can be given a moving part. The
        // true argument lets the search find the canvas while B is inactive.
        var part = b.Owner.GetBelow<Canvas>(true)!.Owner.Add<Slow>();
        part.Frames = 3;
        _popups.Open<B>();
        // No frame has passed since Open: A stays visible under B until the movement ends, and the
        // hit area blocks touches meanwhile.
        Assert.True(a.Visible && part.Goes);
        Assert.NotNull(b.Owner.GetBelow<UiHitArea>());
        Run(6);
        Assert.False(a.Visible);
        Assert.Null(b.Owner.GetBelow<UiHitArea>());

        // Slow counts down past zero, so the frames must be set again before the closing movement.
        part.Frames = 3;
        _popups.Close(b);
        Assert.True(a.Visible && b.Visible && !part.Goes);
        Run(6);
        Assert.False(b.Owner.Active);

        // What only says something isn't in the way.
        var comment = Open<Comment>();
        _popups.Close(comment);
        Run();
        // Same movement as before, but Comment turns its shield off, so no hit area appears.
        comment.Owner.GetBelow<Canvas>(true)!.Owner.Add<Slow>().Frames = 3;
        _popups.Open<Comment>();
        Assert.Null(comment.Owner.GetBelow<UiHitArea>());
    }

    [Fact]
    public void One_that_insists_on_staying_stops_others()
    {
        var a = Open<A>(Flags.ForceKeepOpen);
        // B is refused while A insists on staying, so its callback doesn't run. CloseAll spares A
        // as well, but an explicit Close ends it.
        _popups.Open<B>(_ => _events.Add("never"));
        Run();
        Assert.DoesNotContain("never", _events);
        _popups.CloseAll();
        Assert.True(_popups.IsOpen(a));
        _popups.Close(a);
        Assert.False(_popups.IsOpen(a));
    }

    [Fact]
    public void One_that_can_t_be_filled_leaves_everything_as_it_was()
    {
        // Opening and closing B first leaves an instance ready, so the callback runs inside Open
        // and its exception reaches the caller. Without that, B would still have to load.
        var b = Open<B>();
        _popups.Close(b);
        var a = Open<A>();
        Assert.Throws<InvalidOperationException>(() => _popups.Open<B>(Fail));
        // A is already open here: the failed second request must neither close it nor take its
        // focus.
        Assert.Throws<InvalidOperationException>(() => _popups.Open<A>(Fail));
        Run();
        Assert.Equal((1, a), (_popups.GetOpenPopupCount(), _popups.FindTopmostPopup()));
        Assert.Equal((true, false, false), (a.Visible, b.Visible, b.Owner.Active));
        Assert.True(Open<B>().Visible);

        static void Fail(PopupBase popup) => throw new InvalidOperationException("There is nothing to show.");
    }

    [Fact]
    public void Flags_hold_from_the_first_opening_and_order_the_popups()
    {
        var top = Open<A>(Flags.SortOnTop | Flags.Additive);
        var later = Open<B>();
        Assert.Same(top, _popups.FindTopmostPopup());
        // An on-top popup starts at depth 50, an ordinary one opened after it at 0.1, so the order
        // of opening doesn't decide.
        Assert.Equal(50f, top.BaseSortingDepth);
        Assert.Equal(0.1f, later.BaseSortingDepth);
        var canvas = top.Owner.GetBelow<Canvas>(true)!;
        Assert.Equal(100, canvas.SortingOrder);
        _popups.Close(later);
        // B keeps the flags of its first opening, so Additive has no effect on the reused
        // instance.
        Open<B>(Flags.Additive);
        Assert.False(later.Additive);
    }

    [Fact]
    public void Cameras_draw_the_canvases_of_their_layers_and_covered_layers_rest()
    {
        var layer = Layers.Number("UI");
        // Waiting's canvas carries the same layer mask as its camera hint, which is how it finds
        // this camera.
        var camera = _world.ActiveScene.Add("camera").Add(new Camera { CullingMask = 1 << layer });
        camera.Owner.Add<PopupCamera>();
        var below = _world.ActiveScene.Add(new UiNode("below") { new Canvas(), new PopupFilter { DisableCanvas = true, DisableRaycaster = true } });
        below.Layer = layer;
        var slow = Open<Waiting>();
        Canvas canvas = slow.Owner.GetBelow<Canvas>(true)!, covered = below.Get<Canvas>()!;
        Assert.Same(camera, canvas.Camera);
        Assert.Equal(100, canvas.PlaneDistance);
        // Open ran 6 frames of 0.05 s, 0.3 s in all, which is less than Waiting's 0.5 s
        // transition. Input below is already off, but the canvas must still draw.
        Assert.Equal((true, false), (covered.Draws, covered.TakesInput));
        // Twelve more frames bring the total to 0.9 s, past the end of the transition.
        Run(12);
        Assert.False(covered.Draws);
        _popups.Close(slow);
        Run(30);
        Assert.Equal((true, true), (covered.Draws, covered.TakesInput));
    }

    [Fact]
    public void Displays_lie_below_popups_also_when_they_open_later()
    {
        var popup = Open<A>();
        _popups.OpenHud<B>(null);
        _popups.OpenHud<C>(null);
        Run();
        Assert.True(popup.Visible);
        // Both displays were requested after the popup and still come before it, in their own
        // order of opening. The parent's name is the popup type that Scene gave the root.
        Assert.Equal(["B", "C", "A"], _world.Use<CanvasService>().Canvases.Select(c => c.Owner.Parent!.Name));
    }

    [Fact]
    public void Destroyed_popups_leave_nothing_behind_also_while_they_load()
    {
        Open<A>(Flags.ForceKeepOpen);
        _popups.OpenHud<C>(null);
        Run();
        // B is still loading when everything is destroyed: its callback must not run, and its
        // scene must not stay behind.
        _popups.Open<B>(_ => _events.Add("never"));
        _popups.DestroyPopups();
        Run();
        Assert.Equal(0, _popups.Transform.ChildCount);
        Assert.Null(_popups.GetFromCache<A>());
        Assert.DoesNotContain("never", _events);
        Assert.Single(_world.Scenes);
        // Destroying also removes the kept instance, so this is a new A without the earlier flag.
        Assert.False(Open<A>().ForceKeepOpen);
    }

    /// <summary>
    /// Builds the object tree that a popup scene would hold, with the root named after the popup
    /// type. Waiting also hides the "UI" layer and names it as the hint for its canvas's camera.
    /// </summary>
    private static SceneObject Scene(PopupBase popup)
    {
        var root = new UiNode(popup.GetType().Name) { new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Camera } } };
        if (popup is Waiting)
        {
            popup.HideLayers = 1 << Layers.Number("UI");
            popup.CanvasDefs.Add(new() { Canvas = root.GetBelow<Canvas>(true), CameraHint = popup.HideLayers });
        }

        root.Add(popup);
        return root;
    }

    /// <summary>
    /// The callback must arrive within the six frames of Run. If the opening is refused, the result
    /// is null despite its type.
    /// </summary>
    private T Open<T>(Flags flags = Flags.Default) where T : PopupBase
    {
        T? opened = null;
        _popups.Open<T>(flags, p => opened = p);
        Run();
        return opened!;
    }

    /// <summary>
    /// Each frame lasts 0.05 s, so the default is 0.3 s.
    /// </summary>
    private void Run(int frames = 6)
    {
        for (var i = 0; i < frames; i++)
            _world.Frame(0.05f);
    }

    private sealed class A : PopupBase;

    private sealed class B : PopupBase;

    private sealed class C : PopupBase;

    private sealed class Comment : PopupBase
    {
        protected override bool ShieldsWhileMoving => false;
    }

    private class Basic : PopupBase;

    private sealed class Derived : Basic;

    /// <summary>
    /// Moves for as many frames as Frames says and remembers in Goes whether it was last set off to
    /// show or to hide.
    /// </summary>
    private sealed class Slow : SceneComponent, IPopupMotion
    {
        public int Frames { get; set; }
        public bool Goes { get; private set; }
        public bool Moves => Frames > 0;

        public void SetOff(bool shown) => Goes = shown;

        protected override void OnFrame() => Frames--;
    }

    /// <summary>
    /// Its transition outlasts the Open helper, so tests receive it while it is still coming in.
    /// </summary>
    private sealed class Waiting : PopupBase
    {
        public override IEnumerator TransitionIn()
        {
            yield return Wait.Seconds(0.5);
        }
    }
}
