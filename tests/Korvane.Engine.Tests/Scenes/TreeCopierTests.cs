namespace Korvane.Engine.Tests;

public sealed class TreeCopierTests
{
    private readonly World _world = new();

    [Fact]
    public void References_into_the_tree_turn_towards_the_copy_and_others_stay()
    {
        var outside = new SceneObject("outside");
        var shared = new Mesh("shared");
        var template = new SceneObject("panel");
        var label = template.AddChild(new SceneObject("label") { Layer = 3, Active = false });
        var holder = template.Add(new Holder
        {
            Label = label,
            Outside = outside,
            Shared = shared,
            Names = ["a", "b"],
            Parts = [label, outside],
            Row = new Row { Target = label, Amount = 7 },
        });
        holder.Rows.Add(new Row { Target = template });
        holder.Clicked = holder.Count;

        var copy = _world.Copy(template);
        var twin = copy.Get<Holder>()!;
        var twinLabel = copy.Transform.Children[0].Owner;
        Assert.Same(twinLabel, twin.Label);
        Assert.Equal((3, false), (twinLabel.Layer, twinLabel.Active));
        Assert.Same(outside, twin.Outside);
        Assert.Same(shared, twin.Shared);
        Assert.Equal([twinLabel, outside], twin.Parts);
        Assert.Same(twinLabel, twin.Row!.Target);
        Assert.Equal(7, twin.Row.Amount);
        Assert.Same(copy, Assert.Single(twin.Rows).Target);
        Assert.NotSame(holder.Names, twin.Names);

        twin.Clicked!();
        Assert.Equal((0, 1), (holder.Clicks, twin.Clicks));
    }

    private sealed class Holder : SceneComponent
    {
        public SceneObject? Label { get; set; }
        public SceneObject? Outside { get; set; }
        public Mesh? Shared { get; set; }
        public List<string>? Names { get; set; }
        public SceneObject[]? Parts { get; set; }
        public Row? Row { get; set; }
        public List<Row> Rows { get; } = [];
        public Action? Clicked { get; set; }
        public int Clicks { get; private set; }

        public void Count() => Clicks++;
    }

    [Copied]
    private sealed class Row
    {
        public SceneObject? Target { get; set; }
        public int Amount { get; set; }
    }
}
