/*
 * Checks where a tooltip's arrow points and when taps show or hide the tooltip. Both tests start
 * with an inactive bubble, as the tooltip has to work from its first Init. In the second, buttons
 * call Init with their own row as the target, and TargetAfterTap sends a real tap and reports what
 * the tooltip then points at.
 */
namespace Ashmere.Client.Tests.Ui.Widgets;

using Ashmere.UX.Popup;

public sealed class TooltipObjectTests
{
    [Fact]
    public void Points_at_its_target_from_the_first_time_on()
    {
        var world = new World();
        var tooltip = new TooltipObject();
        var bubble = new UiNode("bubble")
        {
            new UiRow(),
            new SizeFitter { Width = true, Height = true },
            new UiNode("words").Size(400, 60),
            new UiNode("arrow").Size(28, 28).Anchor(At.LowerLeft, At.Middle).Free().Out(out var arrow),
            tooltip,
        }.Anchor(At.Right);
        bubble.Active = false;
        world.ActiveScene.Add(new UiNode("screen") { new Canvas(), new UiNode("target").Size(80, 80).Anchor(At.Right, -100, -300).Out(out var target), bubble });
        world.Frame(0.02f);
        tooltip.Arrow = arrow;
        // The bubble was inactive during the first frame, so its width, which depends on its
        // content, has to be settled within the next frame for the arrow to land on the target.
        tooltip.Init(target, null);
        world.Frame(0.02f);
        Assert.Equal(target.Transform.Position.X, arrow.Transform.Position.X, 0.001f);
    }

    [Fact]
    public void Goes_with_any_tap_and_comes_back_only_for_another_target()
    {
        var world = new World();
        var tooltip = new TooltipObject();
        var bubble = new UiNode("bubble") { new UiHitArea(), tooltip }.Size(300, 60);
        bubble.Active = false;
        world.ActiveScene.Add(new UiNode("screen") { new Canvas(), Row(-300, out var first), Row(-600, out var second), bubble });
        world.Frame(0.02f);
        Assert.Same(first, TargetAfterTap(first));
        // One tap both dismisses the tooltip and presses the button that calls Init again for the
        // same row. That call must not bring it back; only the next tap may. A tap on another row
        // moves it there directly.
        Assert.Null(TargetAfterTap(first));
        Assert.Same(first, TargetAfterTap(first));
        Assert.Same(second, TargetAfterTap(second));
        Assert.Null(TargetAfterTap(bubble));

        UiNode Row(float y, out UiNode row)
        {
            // A lambda cannot capture an out parameter, hence the local.
            var made = new UiNode("row") { new UiHitArea(), new UiButton().Out(out var button) }.Size(300, 100).Anchor(At.Top, 0, y);
            button.Clicked.Listen(() => tooltip.Init(made, null));
            return row = made;
        }

        SceneObject? TargetAfterTap(UiNode node)
        {
            var input = world.Use<InputService>();
            // Fails at once if no tap can reach the node.
            var place = input.Reach(node)!.Value;
            input.Press(0, place);
            input.Release(0, place);
            // Sooner it would be a double click.
            for (var i = 0; i < 4; i++)
                world.Frame(0.3f);
            return bubble.Active ? tooltip.CurrentTarget : null;
        }
    }
}
