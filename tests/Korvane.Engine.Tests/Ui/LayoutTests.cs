namespace Korvane.Engine.Tests;

public sealed class LayoutTests
{
    private readonly UiWorld _ui = new();

    [Fact]
    public void Anchors_place_and_stretch_inside_the_parent()
    {
        _ui.Show(new UiNode
        {
            new UiNode().Fill(10, 20, 30, 40).Out(out SceneObject filling),
            new UiNode().Size(100, 50).Anchor(At.UpperRight, -8, -8).Out(out SceneObject corner),
            new UiNode().Bottom(184, side: 16).Out(out SceneObject bar),
        }.Size(1000, 500).Anchor(At.LowerLeft).Out(out SceneObject parent));

        Assert.Equal(new Vector4(10, 40, 960, 440), _ui.Place(filling));
        Assert.Equal(new Vector4(892, 442, 100, 50), _ui.Place(corner));
        Assert.Equal(new Vector4(16, 0, 968, 184), _ui.Place(bar));

        parent.Rect().Width = 500;
        Assert.Equal(new Vector4(10, 40, 460, 440), _ui.Place(filling));
        Assert.Equal(new Vector4(392, 442, 100, 50), _ui.Place(corner));

        corner.Transform.LocalPosition += new Vector3(-10, 0, 0);
        Assert.Equal(new Vector2(-18, -8), corner.Rect().AnchoredPosition);
        parent.Rect().Width = 600;
        Assert.Equal(new Vector4(482, 442, 100, 50), _ui.Place(corner));
    }

    [Fact]
    public void Rows_give_preferred_sizes_then_what_is_left_and_take_what_is_missing()
    {
        _ui.Show(new UiNode
        {
            new UiRow { Spacing = 10, Padding = new Padding(20, 0) },
            new UiNode().Size(100, 40).Out(out SceneObject first),
            new UiNode().Size(50, 40).Free().Anchor(At.LowerLeft).Out(out SceneObject free),
            new UiNode().Size(100, 60).MinSize(80, 0).Grow().Out(out SceneObject second),
            new UiNode().Size(100, 60).Hidden().Out(out SceneObject hidden),
        }.Size(500, 100).Anchor(At.LowerLeft).Out(out SceneObject row));

        Assert.Equal(new Vector4(20, 30, 100, 40), _ui.Place(first));
        Assert.Equal(new Vector4(130, 20, 350, 60), _ui.Place(second));
        Assert.Equal(new Vector4(0, 0, 50, 40), _ui.Place(free));

        hidden.Active = true;
        _ui.Frame();
        Assert.Equal(new Vector4(380, 20, 100, 60), _ui.Place(hidden));
        Assert.Equal(240, second.Rect().Width);

        // Code may move them until something in the row changes.
        first.Rect().AnchoredPosition += new Vector2(7, 0);
        _ui.Frame();
        Assert.Equal(27, _ui.Place(first).X);

        row.Rect().Width = 250;
        _ui.Frame();
        Assert.Equal([55f, 80, 55], [first.Rect().Width, second.Rect().Width, hidden.Rect().Width]);
    }

    [Fact]
    public void Heights_follow_widths_through_nested_columns()
    {
        const string words = "The dead walk slowly, and so should you while the lantern burns.";
        _ui.Show(new UiNode
        {
            new UiColumn { Padding = 10, Spacing = 5 },
            new SizeFitter { Height = true },
            new UiNode { new UiText { Text = words, LineHeight = 1 }.Out(out var text) }.Out(out SceneObject label),
            new UiNode { new UiColumn(), new UiNode().Size(0, 30) }.Out(out var last),
        }.Size(2000, 0).Anchor(At.UpperLeft).Out(out SceneObject column));

        Assert.Equal(10 + 30 + 5 + 30 + 10, column.Rect().Height);
        column.Rect().Width = 320;
        _ui.Frame();
        Assert.Equal(300, label.Rect().Width);
        Assert.True(label.Rect().Height >= 90);
        Assert.Equal(label.Rect().Height + 55, column.Rect().Height);

        text.Text = "Run.";
        column.Rect().RebuildLayout();
        Assert.Equal((85, 30), (column.Rect().Height, last.Rect().Height));
    }

    [Fact]
    public void Grids_fill_rows_from_the_upper_left()
    {
        _ui.Show(new UiNode
        {
            new UiGrid { CellSize = new Vector2(100, 50), Spacing = 10 },
            new SizeFitter { Height = true },
            new UiNode(), new UiNode(), new UiNode().Out(out var third), new UiNode().Out(out var fourth),
        }.Size(330, 0).Anchor(At.UpperLeft).Out(out SceneObject grid));

        Assert.Equal(new Vector4(220, 1870, 100, 50), _ui.Place(third));
        Assert.Equal(new Vector4(0, 1810, 100, 50), _ui.Place(fourth));
        Assert.Equal(110, grid.Rect().Height);
    }

    [Fact]
    public void Stacks_take_each_child_where_it_stands_highest_and_are_as_many_as_fit()
    {
        _ui.Show(new UiNode
        {
            new UiStacks { StackWidth = 100, Spacing = 10 },
            new SizeFitter { Height = true },
            new UiNode().Size(0, 50), new UiNode().Size(0, 20), new UiNode().Size(0, 20).Out(out var third), new UiNode().Size(0, 30).Out(out var fourth),
        }.Size(215, 0).Anchor(At.UpperLeft).Out(out SceneObject stacks));

        Assert.Equal(new Vector4(110, 1870, 100, 20), _ui.Place(third));
        Assert.Equal(new Vector4(0, 1830, 100, 30), _ui.Place(fourth));
        Assert.Equal(90, stacks.Rect().Height);

        stacks.Rect().Width = 190;
        _ui.Frame();
        Assert.Equal(0, _ui.Place(third).X);
        Assert.Equal(150, stacks.Rect().Height);
    }

    [Fact]
    public void Size_callbacks_come_once_and_may_change_the_layout_again()
    {
        var follower = new SceneObject("follower", new UiRect());
        _ui.Show(new UiNode { new ResizeCounter { Follower = follower }.Out(out var counter) }.Size(100, 100).Out(out SceneObject item));
        _ui.Canvas.Owner.AddChild(follower);
        item.Rect().Width = 200;
        item.Rect().Width = 300;
        _ui.Frame(3);
        Assert.Equal(2, counter.Count);
        Assert.Equal(300, follower.Rect().Width);
    }

    [Fact]
    public void Clean_trees_are_left_alone_and_hidden_ones_catch_up()
    {
        _ui.Show(new UiNode
        {
            new UiRow(),
            new UiNode { new UiColumn(), new UiNode().Size(50, 20).Out(out SceneObject inner) }.Hidden().Out(out SceneObject hidden),
            new UiNode().Size(10, 10).Out(out SceneObject last),
        }.Size(500, 100).Anchor(At.LowerLeft));

        inner.Rect().SizeDelta = new Vector2(70, 20);
        _ui.Frame();
        hidden.Active = true;
        inner.Rect().SizeDelta = new Vector2(90, 20);
        _ui.Frame();
        Assert.Equal(90, _ui.Place(last).X);
        inner.Rect().SizeDelta = new Vector2(40, 20);
        _ui.Frame();
        Assert.Equal(40, _ui.Place(last).X);
    }

    [Theory]
    [InlineData(AspectMode.Inside, 100, 50)]
    [InlineData(AspectMode.Cover, 400, 200)]
    public void Aspect_fitters_keep_proportions(AspectMode mode, float width, float height)
    {
        _ui.Show(new UiNode
        {
            new UiNode { new AspectFitter { Ratio = 2, Mode = mode } }.Out(out var item),
        }.Size(100, 200).Out(out SceneObject parent));
        Assert.Equal(new Vector2(width, height), item.Rect().Size);
        parent.Rect().Height = 60;
        _ui.Frame();
        Assert.Equal(mode == AspectMode.Inside ? new Vector2(100, 50) : new Vector2(120, 60), item.Rect().Size);
    }

    private sealed class ResizeCounter : SceneComponent
    {
        public int Count { get; private set; }
        public SceneObject? Follower { get; set; }

        protected internal override void OnRectResized()
        {
            Count++;
            Follower!.Rect().Size = Owner.Rect().Size;
        }
    }
}
