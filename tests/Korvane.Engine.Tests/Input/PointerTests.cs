/*
 * Sends presses, moves and releases to InputService and checks which objects hear of them, and in
 * which order. Input waits until the next frame, so several calls before one Frame count as a
 * single frame's worth. Add shows a node with a Recorder that writes down its callbacks as words
 * such as "down0", where the number is the pointer's id, and Take reads and empties that record.
 * Under moves pointer 0 and tells what it reaches. Nodes added later lie above earlier ones, which
 * the tests on covering depend on.
 */
namespace Korvane.Engine.Tests;

public sealed class PointerTests
{
    private readonly UiWorld _ui = new();
    private readonly InputService _input;

    public PointerTests() => _input = _ui.World.Use<InputService>();

    [Fact]
    public void A_press_shorter_than_a_frame_counts()
    {
        var low = Add(0, 0, 100, 100);
        _input.Press(0, new Vector2(50, 50));
        _input.Release(0, new Vector2(50, 50));
        _ui.Frame();
        Assert.Equal("enter0 down0 up0 click0", low.Take());
    }

    [Fact]
    public void A_drag_begins_at_the_threshold_and_ends_the_click()
    {
        var item = Add(0, 0, 400, 100);
        _input.DragThreshold = 10;
        _input.Press(0, new Vector2(50, 50));
        // 7 units from the press is below the threshold of 10, so nothing begins. The move to 62
        // makes 12 and begins the drag, and the further move to 80 in the same frame still gives a
        // single "drag0". A frame without movement gives none.
        _input.Move(0, new Vector2(57, 50));
        _ui.Frame();
        Assert.Equal("enter0 down0", item.Take());
        _input.Move(0, new Vector2(62, 50));
        _input.Move(0, new Vector2(80, 50));
        _ui.Frame();
        Assert.Equal("begin0 drag0", item.Take());
        _ui.Frame();
        Assert.Equal("", item.Take());
        _input.Release(0, new Vector2(80, 50));
        _ui.Frame();
        Assert.Equal("up0 end0", item.Take());
    }

    [Fact]
    public void A_button_in_something_draggable_lets_go_when_the_drag_begins()
    {
        var outer = Add(0, 0, 400, 400);
        var clicks = 0;
        var button = new UiNode { new UiHitArea(), new UiButton() }.Size(100, 100);
        // The button takes the press, so outer hears neither down nor up, but the drag goes to
        // outer because the button doesn't handle drags. Once it has begun, a release back on the
        // button is no click.
        outer.Owner.AddChild(button);
        var control = button.Get<UiButton>()!;
        control.Clicked.Listen(() => clicks++);
        _ui.Frame();

        _input.Press(0, new Vector2(200, 200));
        _ui.Frame();
        Assert.Equal(ControlState.Pressed, control.State);
        _input.Move(0, new Vector2(230, 200));
        _ui.Frame();
        Assert.NotEqual(ControlState.Pressed, control.State);
        _input.Release(0, new Vector2(200, 200));
        _ui.Frame();
        Assert.Equal(0, clicks);
        Assert.Equal("enter0 begin0 drag0 end0", outer.Take());
    }

    /// <summary>
    /// Each case clicks at x 100, then once more for every entry in ways after the given number of
    /// frames. 6 frames of 0.02 s are 0.12 s and count as one row, while 25 frames are 0.5 s and
    /// count as two clicks. Time alone doesn't decide: one frame of 3 s still joins the clicks, as
    /// the player saw nothing new between them. With ways 200 and 0 the clicks fall at 100, 300 and
    /// 100, and the last one adds nothing.
    /// </summary>
    [Theory]
    [InlineData(0.02f, 6, 1, 0)]
    [InlineData(0.02f, 6, 1, 12)]
    [InlineData(0.02f, 12, 1, 0, 0, 0)] // a whole row
    [InlineData(0.02f, 25, 2, 0)] // calmly
    [InlineData(0.02f, 6, 2, 200)] // somewhere else
    [InlineData(0.02f, 6, 2, 200, 0)] // and back again
    [InlineData(3, 1, 1, 0)] // while the game stood still, and showed nothing new
    [InlineData(0.1f, 5, 2, 0)] // calmly, on a slow machine
    [InlineData(0.4f, 2, 2, 0, 0)] // on the slowest one, every other
    public void A_row_of_quick_clicks_counts_once_for_what_costs_something(float frame, int frames, int expected, params int[] ways)
    {
        var told = 0;
        var button = new UiButton { IgnoresSecondClick = true };
        button.Clicked.Listen(() => told++);
        _ui.Show(new UiNode { new UiHitArea(), button }.Size(400, 100).Anchor(At.LowerLeft));
        Click(100);
        foreach (var way in ways)
        {
            for (var i = 0; i < frames; i++)
                _ui.World.Frame(frame);
            Click(100 + way);
        }

        // The last click is still waiting for a frame here.
        _ui.Frame();
        Assert.Equal(expected, told);

        // All other buttons hear of every click.
        button.IgnoresSecondClick = false;
        Click(100);
        Click(100);
        _ui.Frame();
        Assert.Equal(expected + 2, told);

        void Click(float x)
        {
            _input.Press(0, new Vector2(x, 50));
            _input.Release(0, new Vector2(x, 50));
        }
    }

    [Fact]
    public void A_row_of_quick_clicks_counts_again_each_second_that_it_lasts()
    {
        var told = 0;
        var button = new UiButton { IgnoresSecondClick = true };
        button.Clicked.Listen(() => told++);
        _ui.Show(new UiNode { new UiHitArea(), button }.Size(400, 100).Anchor(At.LowerLeft));
        // A click comes every 0.1 s for 3.5 s. The first counts, and so does one more for each of
        // the three full seconds after it, which makes 4.
        for (var time = 0f; time < 3.5f; time += 0.1f)
        {
            _input.Press(0, new Vector2(100, 50));
            _input.Release(0, new Vector2(100, 50));
            _ui.World.Frame(0.05f);
            _ui.World.Frame(0.05f);
        }

        Assert.Equal(4, told);
    }

    [Fact]
    public void A_drag_can_be_handed_over()
    {
        Recorder first = Add(0, 0, 100, 100), second = Add(200, 0, 100, 100);
        // The first recorder passes the drag on from inside its OnBeginDrag. It hears its end at
        // once, while the second gets a begin of its own and everything after it. The release
        // still goes to the first as "up0", since that is where the press was.
        first.HandTo = second.Owner;
        _input.Press(0, new Vector2(50, 50));
        _input.Move(0, new Vector2(70, 50));
        _input.Move(0, new Vector2(75, 50));
        _input.Release(0, new Vector2(75, 50));
        _ui.Frame();
        Assert.Equal("enter0 down0 begin0 end0 up0", first.Take());
        Assert.Equal("begin0 drag0 end0", second.Take());
    }

    [Fact]
    public void Each_finger_has_its_own_record_and_leaves_by_itself()
    {
        Recorder left = Add(0, 0, 100, 100), right = Add(200, 0, 100, 100);
        _input.Press(0, new Vector2(50, 50));
        _input.Press(1, new Vector2(250, 50));
        _ui.Frame();
        Assert.Equal([0, 1], _input.Pointers.Select(p => p.Id));
        // Finger 1 lets go over the left node, so the right one hears exit and up but no click,
        // and the left one hears it enter and then leave. Finger 0 stays down throughout.
        _input.Release(1, new Vector2(50, 50));
        _input.Leave(1);
        _ui.Frame();
        Assert.Equal("enter1 down1 exit1 up1", right.Take());
        Assert.Equal("enter0 down0 enter1 exit1", left.Take());
        Assert.True(Assert.Single(_input.Pointers).IsDown);
    }

    [Fact]
    public void Masks_groups_and_switches_decide_what_a_finger_reaches()
    {
        Recorder back = Add(0, 0, 400, 400), front = Add(0, 0, 400, 400);
        var group = front.Owner.Add(new UiGroup());
        Assert.Equal(front.Owner, Under(300, 50));
        Assert.Null(Under(500, 500));
        // Either switch on the group is enough to let the finger through to the back node:
        // TakesInput off, or an Alpha of 0.
        group.TakesInput = false;
        Assert.Equal(back.Owner, Under(300, 50));
        (group.TakesInput, group.Alpha) = (true, 0);
        Assert.Equal(back.Owner, Under(300, 50));
        group.Alpha = 1;
        front.Owner.Get<UiHitArea>()!.TakesInput = false;
        // The child is larger than its parent and can be reached at x 450, outside the parent's
        // 400, though the parent's own hit area is off. The mask then cuts it to the parent's
        // area, so 350 still hits and 450 doesn't.
        var inner = front.Owner.AddChild(new UiNode { new UiHitArea() }.Size(1000, 1000));
        Assert.Equal(inner, Under(450, 50));
        front.Owner.Add(new UiMask());
        Assert.Equal(inner, Under(350, 50));
        Assert.Null(Under(450, 50));
        _ui.Canvas.TakesInput = false;
        Assert.Null(Under(350, 50));
    }

    [Fact]
    public void What_lies_around_something_lets_fingers_through_to_what_lies_directly_below()
    {
        var bar = Add(0, 0, 400, 100).Owner;
        // This node covers the right half of the bar. At x 250 it is what lies directly below the
        // filters, so they keep the finger although the bar is further down.
        Add(200, 0, 200, 100);
        // Two of them, one around the other.
        Add(0, 0, 1080, 1920).Owner.Add(new Filter { Through = bar });
        var around = Add(0, 0, 1080, 1920).Owner;
        around.Add(new Filter { Through = bar });
        Assert.Equal(bar, Under(50, 50));
        Assert.Equal(around, Under(250, 50));
        Assert.Equal(around, Under(50, 500));
    }

    [Fact]
    public void Colliders_are_reached_through_cameras_below_the_canvases_before_them()
    {
        var world = _ui.World;
        // The collider is reachable because its layer is in the camera's TouchMask. (540, 960) is
        // the middle of the 1080 by 1920 canvas, so the finger's ray runs along the camera's axis
        // and meets the sphere of radius 1 around z 10 at z 9.
        var camera = world.ActiveScene.Add("Camera").Add(new Camera { Depth = 1, TouchMask = Layers.Mask("MapFeatures") });
        var target = new SceneObject("Marker") { Layer = Layers.Number("MapFeatures") };
        target.Add(new SphereCollider { Radius = 1 });
        var recorder = target.Add(new Recorder());
        target.Transform.Position = new Vector3(0, 0, 10);
        world.ActiveScene.Add(target);
        _ui.Frame();
        _input.Press(0, new Vector2(540, 960));
        _input.Release(0, new Vector2(540, 960));
        _ui.Frame();
        Assert.Equal("enter0 down0 up0 click0", recorder.Take());
        Assert.Equal(9, Assert.Single(_input.Pointers).Point.Z, 0.01);

        // A node over the whole canvas now takes the finger before the camera is asked.
        Add(0, 0, 1080, 1920);
        Assert.NotEqual(target, Under(540, 960));
    }

    [Fact]
    public void Nothing_moves_for_destroyed_targets()
    {
        var item = Add(0, 0, 100, 100);
        _input.Press(0, new Vector2(50, 50));
        _ui.Frame();
        // The move and the release that follow have nobody to go to. The destroyed node hears
        // neither a drag nor an up, and the pointer lets go of its reference.
        item.Owner.Destroy();
        _input.Move(0, new Vector2(90, 50));
        _input.Release(0, new Vector2(90, 50));
        _ui.Frame();
        Assert.Equal("enter0 down0", item.Take());
        Assert.Null(Assert.Single(_input.Pointers).Under);
    }

    /// <summary>
    /// Reads the first pointer in the list, so it holds for tests in which no other finger came
    /// before pointer 0.
    /// </summary>
    private SceneObject? Under(float x, float y)
    {
        _input.Move(0, new Vector2(x, y));
        _ui.Frame();
        return _input.Pointers[0].Under;
    }

    private Recorder Add(float x, float y, float width, float height) =>
        _ui.Show(new UiNode { new UiHitArea(), new Recorder() }.Size(width, height).Anchor(At.LowerLeft, x, y)).Get<Recorder>()!;

    private sealed class Filter : SceneComponent, IPointerFilter
    {
        public SceneObject? Through { get; set; }

        public bool LetsThrough(SceneObject below) => below == Through;
    }

    /// <summary>
    /// Within this class the name hides the Recorder of the namespace, which notes life cycle
    /// callbacks in a static list. This one keeps a list per instance, so each object's record can
    /// be read by itself.
    /// </summary>
    private sealed class Recorder : SceneComponent, IPointerPress, IPointerClick, IPointerHover, IPointerDrag
    {
        private readonly List<string> _heard = [];

        public SceneObject? HandTo { get; set; }

        public string Take()
        {
            var heard = string.Join(' ', _heard);
            _heard.Clear();
            return heard;
        }

        public void OnPointerDown(Pointer pointer) => _heard.Add("down" + pointer.Id);
        public void OnPointerUp(Pointer pointer) => _heard.Add("up" + pointer.Id);
        public void OnPointerClick(Pointer pointer) => _heard.Add("click" + pointer.Id);
        public void OnPointerEnter(Pointer pointer) => _heard.Add("enter" + pointer.Id);
        public void OnPointerExit(Pointer pointer) => _heard.Add("exit" + pointer.Id);
        public void OnDrag(Pointer pointer) => _heard.Add("drag" + pointer.Id);
        public void OnEndDrag(Pointer pointer) => _heard.Add("end" + pointer.Id);

        public void OnBeginDrag(Pointer pointer)
        {
            _heard.Add("begin" + pointer.Id);
            if (HandTo != null)
                pointer.HandDrag(HandTo);
        }
    }
}
