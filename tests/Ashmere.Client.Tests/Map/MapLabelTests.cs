using Ashmere.Map;
using Korvane.Engine;

namespace Ashmere.Client.Tests.Map;

public sealed class MapLabelTests
{
    [Theory]
    [InlineData("Old Town Road Bridge", "Old Town\nRoad Bridge")]
    [InlineData("Short Road", "Short Road")]
    [InlineData("  Constantinople ", "Constantinople")]
    [InlineData("Boulevard-of-the-Sea", "Boulevard-of-the-Sea")]
    [InlineData("The Constantinopolitans", "The\nConstantinopolitans")]
    public void Long_names_break_near_their_middle(string name, string shown) => Assert.Equal(shown, MapLabelBase.ApplyWordWrap(name));

    [Fact]
    public void A_label_shows_at_a_middle_distance_and_grows_with_it()
    {
        var world = new World();
        SceneObject eye = world.ActiveScene.Add("Camera"), root = world.ActiveScene.Add("Root");
        eye.Add(new Camera { Far = 2000 });
        MapLabel label = world.ActiveScene.Add("Label").Add<MapLabel>();
        label.Initialize(default, root, new(0, 0, 300), "p1", "Mill", 1, descends: false);
        world.Frame(0.1f);
        Assert.True(label.Get<PictureView>()!.Enabled);
        Assert.Equal(1.75f, label.Transform.LocalScale.X, 0.001f);

        eye.Transform.Position = new(0, 0, -451);
        world.Frame(0.1f);
        Assert.False(label.Get<PictureView>()!.Enabled);
        eye.Transform.Position = default;
        world.Frame(0.1f);
        Assert.False(label.Get<PictureView>()!.Enabled); // it looks again after a second
        world.Frame(0.3f);
        world.Frame(0.3f);
        world.Frame(0.3f);
        world.Frame(0.3f);
        Assert.True(label.Get<PictureView>()!.Enabled);
    }

    [Theory]
    [InlineData(5, 3, 3, true)]
    [InlineData(5, 3, 2.9f, false)]
    [InlineData(12, 0, 1, false)]
    [InlineData(10.5f, 0, 1, true)]
    public void A_line_touches_a_circle_or_not(float x, float y, float radius, bool touches) =>
        Assert.Equal(touches, Collisions2D.LineCircle(0, 0, 10, 0, x, y, radius));
}
