namespace Ashmere.Client.Tests.Map;

using Ashmere.Map;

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
        var label = world.ActiveScene.Add("Label").Add<MapLabel>();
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

    [Fact]
    public void A_street_s_name_fades_in_and_turns_round_before_it_reads_backwards()
    {
        var world = new World();
        SceneObject eye = world.ActiveScene.Add("Camera"), street = world.ActiveScene.Add("Street"), name = world.ActiveScene.Add("Name");
        eye.Add<Camera>();
        var view = name.Add(new PictureView());
        var label = name.Add<RoadLabel>();
        label.Initialize(street, new(-50, 0), new(50, 0), "Mill Lane", 3);
        LookFrom(-40);
        Assert.InRange(view.Color.A, 0.01f, 0.9f);
        Run(2);
        Assert.Equal(1, view.Color.A);
        Assert.False(label.CheckFlip());

        // The map was away for a while, and comes back with another view.
        street.Active = false;
        Run(1);
        street.Active = true;
        LookFrom(40);
        Assert.True(label.CheckFlip());
        Run(1.2f);
        Assert.False(label.CheckFlip());
        Run(1);
        Assert.Equal(1, view.Color.A);

        void LookFrom(float z)
        {
            eye.Transform.Position = new(0, 30, z);
            eye.Transform.LookAt(default);
            Run(0.2f);
        }

        void Run(float seconds)
        {
            for (float at = 0; at < seconds; at += 0.1f)
                world.Frame(0.1f);
        }
    }
}
