/*
 * Checks an endless row of four items, of which three fit into view. The constructor builds the
 * row and runs it for a second, so each test starts from a settled layout. Tests then move it by
 * setting Offset, by asking for an item or by dragging with simulated input, and wait until it is
 * idle.
 */
namespace Ashmere.Client.Tests.Ui.Widgets;

using System.Numerics;
using Ashmere.UX;

public sealed class LoopScrollRectTests
{
    /// <summary>
    /// The distance between neighbours: an ElementSize of 100 plus a Spacing of 10. Change it
    /// together with those two.
    /// </summary>
    private const float Step = 110;

    private readonly World _world = new();
    private readonly LoopScrollRect _row;
    private readonly InputService _input;

    public LoopScrollRectTests()
    {
        var content = new UiNode("content").Fill();
        for (var i = 0; i < 4; i++)
            content.Add(new UiNode("item " + i).Size(100, 100));
        var row = new UiNode("row") { new UiHitArea(), content }.Size(330, 100);
        _row = row.Add(new LoopScrollRect { Content = content.Rect(), ElementSize = new Vector2(100), Spacing = 10, Pivot = LoopScrollRectPivot.Right });
        _world.ActiveScene.Add(new UiNode("screen") { new Canvas(), row });
        _input = _world.Use<InputService>();
        Frames(30);
    }

    /// <summary>
    /// A tie goes to the even item: 2.5 settles on 2 and 3.5 on 4.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    [InlineData(-0.6f, -1)]
    public void It_settles_on_the_nearest_item(float steps, int settled)
    {
        _row.Offset = new Vector2(steps * Step, 0);
        _row.AnimateTowardsNearestItem();
        Assert.False(_row.IsIdle);
        Frames(20);
        Assert.True(_row.IsIdle);
        Assert.Equal(settled * Step, _row.Offset.X, 3);
    }

    [Fact]
    public void What_leaves_one_end_comes_back_at_the_other()
    {
        _row.AnimateTowards(_row.LoopItems[1]);
        Frames(20);
        // From here the neighbours follow at 5 and 115, so the limit of 120 below picks the three
        // in view. The fourth lies beyond it, invisible and deaf to input.
        Assert.Equal(-105, _row.LoopItems[1].Rect.AnchoredPosition.X, 0);
        Assert.Equal([1f, 1, 1], _row.LoopItems.Where(item => MathF.Abs(item.Rect.AnchoredPosition.X) < 120).Select(item => item.Group.Alpha));
        var hidden = Assert.Single(_row.LoopItems, item => item.Group.Alpha == 0);
        Assert.False(hidden.Group.TakesInput);
    }

    [Theory]
    [InlineData(1 / 30f)]
    [InlineData(1 / 120f)]
    public void A_thrown_row_glides_equally_far_at_any_frame_rate(float frame)
    {
        var at = new Vector2(850, 960);
        _input.Press(1, at);
        // The finger moves at 900 units a second whatever the frame time, so both cases throw
        // equally fast.
        for (float moved = 0; moved < 0.2f; moved += frame)
        {
            at.X += 900 * frame;
            _input.Move(1, at);
            _world.Frame(frame);
        }

        var released = _row.Offset.X;
        _input.Release(1, at);
        for (float time = 0; time < 3; time += frame)
            _world.Frame(frame);
        Assert.True(_row.IsIdle);
        Assert.Equal(0, _row.Offset.X % Step, 2);
        // A glide covers about 300. Settling on an item can add or take half a step, 55, and 20
        // more is tolerated, which allows 225 to 375.
        Assert.InRange(_row.Offset.X - released, 300 - Step / 2 - 20, 300 + Step / 2 + 20);
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.Frame(1 / 30f);
    }
}
