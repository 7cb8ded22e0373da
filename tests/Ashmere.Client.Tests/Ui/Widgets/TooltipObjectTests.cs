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
        tooltip.Init(target, null);
        world.Frame(0.02f);
        Assert.Equal(target.Transform.Position.X, arrow.Transform.Position.X, 0.001f);
    }
}
