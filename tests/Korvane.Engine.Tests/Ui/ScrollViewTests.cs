namespace Korvane.Engine.Tests;

public sealed class ScrollViewTests
{
    private readonly UiWorld _ui = new();
    private readonly InputService _input;
    private readonly ScrollView _scroll;
    private readonly UiRect _content;

    public ScrollViewTests()
    {
        _input = _ui.World.Use<InputService>();
        _ui.Show(new UiNode
        {
            new UiHitArea(),
            new UiNode().Top(1000).Out(out var content),
            new ScrollView { Content = content.Rect() }.Out(out _scroll),
        }.Size(200, 400).Anchor(At.LowerLeft));
        _content = content.Rect();
    }

    [Fact]
    public void Position_is_1_at_the_top_and_0_at_the_bottom()
    {
        Assert.Equal(1, _scroll.VerticalPosition);
        _scroll.VerticalPosition = 0.5f;
        Assert.Equal(300, _content.AnchoredPosition.Y, 0.01);
        _scroll.Position = Vector2.Zero;
        Assert.Equal(600, _content.AnchoredPosition.Y, 0.01);
        Assert.Equal(0, _scroll.VerticalPosition, 0.001);
        _content.Height = 300;
        Assert.Equal(1, _scroll.VerticalPosition);
    }

    [Fact]
    public void Content_follows_the_finger_glides_on_and_stops_under_the_next_one()
    {
        var heard = new List<float>();
        _scroll.Scrolled.Listen(position => heard.Add(position.Y));
        _input.Press(0, new Vector2(100, 100));
        for (var i = 1; i <= 5; i++)
        {
            _input.Move(0, new Vector2(100, 100 + 20 * i));
            _ui.Frame();
        }

        // The way to the threshold is not made up for, so nothing jumps.
        Assert.Equal(80, _content.AnchoredPosition.Y, 0.01);
        _input.Release(0, new Vector2(100, 200));
        _ui.Frame(10);
        var glided = _content.AnchoredPosition.Y;
        Assert.InRange(glided, 150, 350);
        Assert.True(_scroll.Velocity.Y > 100);
        Assert.Equal(1 - glided / 600, heard[^1], 0.001);

        _input.Press(0, new Vector2(100, 100));
        _ui.Frame(10);
        Assert.Equal(glided, _content.AnchoredPosition.Y, 0.01);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, -100)]
    public void Elastic_content_resists_and_springs_back_and_free_content_stays(bool elastic, float rest)
    {
        _scroll.Elastic = elastic;
        _scroll.Inertia = false;
        _input.Press(0, new Vector2(100, 300));
        _input.Move(0, new Vector2(100, 280));
        _ui.Frame();
        _input.Move(0, new Vector2(100, 180));
        _ui.Frame();
        var pulled = _content.AnchoredPosition.Y;
        Assert.InRange(pulled, -100.01f, elastic ? -20 : -99.99f);
        _input.Release(0, new Vector2(100, 200));
        _ui.Frame(60);
        Assert.Equal(rest, _content.AnchoredPosition.Y, 0.2);
    }

    [Fact]
    public void A_row_leaves_upright_drags_to_the_page_around_it()
    {
        _content.Owner.AddChild(new UiNode
        {
            new UiHitArea(),
            new UiNode().Size(900, 100).Out(out var items),
            new ScrollView { Content = items.Rect(), Horizontal = true, Vertical = false },
        }.Top(100));
        _ui.Frame();
        var before = items.Rect().AnchoredPosition;
        _input.Press(0, new Vector2(100, 350));
        _input.Move(0, new Vector2(105, 390));
        _ui.Frame();
        _input.Move(0, new Vector2(105, 399));
        _ui.Frame();
        Assert.Equal(before, items.Rect().AnchoredPosition);
        Assert.True(_content.AnchoredPosition.Y > 0);
        _input.Release(0, new Vector2(105, 399));

        _scroll.Inertia = false;
        _scroll.VerticalPosition = 1;
        _input.Press(0, new Vector2(100, 350));
        _input.Move(0, new Vector2(60, 350));
        _ui.Frame();
        _input.Move(0, new Vector2(40, 350));
        _ui.Frame();
        Assert.Equal(before.X - 20, items.Rect().AnchoredPosition.X, 0.01);
    }

    [Fact]
    public void The_wheel_stops_at_the_ends()
    {
        _input.TurnWheel(new Vector2(100, 100), -2);
        _ui.Frame();
        Assert.Equal(240, _content.AnchoredPosition.Y, 0.01);
        _input.TurnWheel(new Vector2(100, 100), -9);
        _ui.Frame();
        Assert.Equal(0, _scroll.VerticalPosition, 0.001);
    }

    [Fact]
    public void Rows_come_into_sight_as_they_are_by_then()
    {
        var ui = new UiWorld();
        var rows = List(ui, 30);
        Assert.Equal([0, 1, 2], Seen());
        Scroll(1000);
        Assert.Equal([10, 11, 12], Seen());

        // Changed, faded and moved while nobody saw them.
        rows.Transform.Children[20].Owner.GetBelow<UiShape>()!.Color = new Color(0.5f, 0, 0);
        var faded = rows.Transform.Children[21].Owner.Add(new UiGroup { Alpha = 0 });
        rows.Transform.Children[2].Owner.Active = false;
        Scroll(1900);
        Assert.Equal([50, 22], Seen());
        faded.Alpha = 1;
        ui.Frame();
        Assert.Equal([50, 21, 22], Seen());
        Scroll(0);
        Assert.Equal([0, 1, 3], Seen());

        void Scroll(float way)
        {
            rows.Rect().AnchoredPosition = new Vector2(0, way);
            ui.Frame();
        }

        IEnumerable<int> Seen() => ui.Canvas.DrawList.From(0).ToArray().Select(element => (int)MathF.Round(element.Top.R * 100)).Order().OrderBy(i => i == 50 ? 0 : 1);
    }

    [Fact]
    public void Rows_that_only_move_are_not_painted_again_and_look_the_same()
    {
        var ui = new UiWorld();
        var rows = List(ui, 30);
        var counted = new Counted();
        rows.Transform.Children[11].Owner.Add(counted);
        var above = rows.Add(new UiGroup());
        Scroll(1010);
        Scroll(1020);
        var painted = counted.Times;
        for (var way = 1021; way < 1090; way++)
            Scroll(way);
        Assert.Equal(painted, counted.Times);
        var moved = ui.Canvas.DrawList.Elements.ToArray();

        // The same place, painted afresh.
        above.Alpha = 0.5f;
        ui.Frame();
        Assert.Equal(0.5f, ui.Canvas.DrawList.Elements[^1].Top.A, 0.001);
        above.Alpha = 0;
        ui.Frame(2);
        Assert.Equal(0, ui.Canvas.DrawList.Count);
        above.Alpha = 1;
        ui.Frame();
        Assert.True(counted.Times > painted);
        var fresh = ui.Canvas.DrawList.Elements.ToArray();
        Assert.Equal(fresh.Length, moved.Length);
        for (var i = 0; i < fresh.Length; i++)
        {
            Assert.True(Vector2.Distance(fresh[i].Origin, moved[i].Origin) < 0.01f);
            Assert.Equal((fresh[i].Clip, fresh[i].Size, fresh[i].Top), (moved[i].Clip, moved[i].Size, moved[i].Top));
        }

        void Scroll(float way)
        {
            rows.Rect().AnchoredPosition = new Vector2(0, way);
            ui.Frame();
        }
    }

    [Fact]
    public void Only_rows_in_sight_cost_time()
    {
        (UiWorld World, UiRect Rows)[] lists = [Fill(10), Fill(500)];
        double[] best = [double.MaxValue, double.MaxValue];
        // In turns, and the best of many, so that a busy machine changes nothing but how many it takes.
        for (var i = 0; i < 400 || (i < 10_000 && best[1] >= 12 * best[0]); i++)
        {
            for (var list = 0; list < 2; list++)
            {
                lists[list].Rows.AnchoredPosition = new Vector2(0, i % 100);
                var start = System.Diagnostics.Stopwatch.GetTimestamp();
                lists[list].World.Frame();
                best[list] = Math.Min(best[list], System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }

        Assert.True(best[1] < 12 * best[0], $"50 times the rows take {best[1] / best[0]:0.0} times as long.");

        static (UiWorld, UiRect) Fill(int count)
        {
            var ui = new UiWorld();
            return (ui, List(ui, count, parts: 20).Rect());
        }
    }

    /// <summary>Rows of 100 units, three of which show. The red of each tells its number.</summary>
    private static UiNode List(UiWorld ui, int count, int parts = 1)
    {
        var rows = new UiNode("Rows") { new UiColumn() };
        for (var i = 0; i < count; i++)
        {
            var row = new UiNode { new UiRow() }.Size(0, 100);
            for (var part = 0; part < parts; part++)
                row.Add(new UiNode { new UiShape { Color = new Color(i / 100f, 0, 0) } }.Size(20, 90));
            rows.Add(row);
        }

        ui.Show(new UiNode { new UiMask(), rows.Top(count * 100) }.Size(600, 295));
        return rows;
    }

    private sealed class Counted : UiGraphic
    {
        public int Times { get; private set; }

        protected internal override void Paint(UiPainter painter)
        {
            Times++;
            painter.Add(UiElementKind.Shape, Vector2.Zero, new Vector2(10));
        }
    }
}
