namespace Korvane.Engine.Tests;

public sealed class SteadyFrameTests
{
    [Fact]
    public void Ten_thousand_frames_with_moving_things_allocate_nothing()
    {
        var ui = new UiWorld();
        var rows = new UiNode { new UiColumn { Spacing = 4 }, new UiGroup() }.Fill();
        for (var i = 0; i < 20; i++)
        {
            rows.AddChild(new UiNode
            {
                new UiRow { Spacing = 8 },
                new UiShape { Corners = new Corners(20, 8), Footing = 8 },
                new UiNode { new UiText { Text = $"Row {i}" } },
                new UiNode { new UiImage { Sprite = new Picture(4, 4) }, new UiButton() }.Size(60, 60),
            }.Size(0, 80));
        }

        ui.Show(new UiNode
        {
            new UiMask(),
            rows.Out(out SceneObject content),
            new ScrollView { Content = content.Rect() },
        }.Size(800, 600).Anchor(At.Middle));
        ui.Show(new UiNode { new UiShape(), new Mover() }.Size(50, 50));
        for (var i = 0; i < 100; i++)
            ui.World.ActiveScene.Add(new SceneObject { Transform = { LocalPosition = new Vector3(i) } }).Add(new Mover());
        var input = ui.World.Use<InputService>();

        Run(600);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(10_000);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                input.Move(0, new Vector2(300 + i % 400, 800));
                ui.World.Frame(0.02f);
            }
        }
    }

    private sealed class Mover : SceneComponent
    {
        protected internal override void OnFrame()
        {
            var time = (float)World.Clock.Time;
            Transform.LocalPosition = new Vector3(MathF.Sin(time), MathF.Cos(time), 0) * 100;
            Transform.LocalAngles = new Vector3(0, 0, time * 10);
        }
    }
}
