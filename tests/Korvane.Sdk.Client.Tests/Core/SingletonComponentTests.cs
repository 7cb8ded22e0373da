/*
 * Checks how a singleton component comes into being, is replaced and ends. Reading Instance takes
 * a component from a loaded scene or creates one among the world's survivors, and a new World
 * clears what the one before left behind.
 */
namespace Korvane.Sdk.Client.Tests.Core;

using Korvane.Engine;
using Korvane.Sdk.Core;

public sealed class SingletonComponentTests
{
    private readonly World _world = new();

    public sealed class Radio : SingletonComponent<Radio>
    {
        public Radio? SeenOnCreate { get; private set; }

        /// <summary>
        /// Records that Instance is already set while OnCreate runs, so code there may use it.
        /// </summary>
        protected override void OnCreate() => SeenOnCreate = Instance;
    }

    [Fact]
    public void First_use_creates_one_object_that_survives_scene_loads()
    {
        _world.SceneSource = _ => [];
        var radio = Radio.Instance;
        _world.LoadScene("Next");
        _world.Frame(0.1f);
        _world.Frame(0.1f);

        Assert.Equal("Radio (singleton)", radio.Owner.Name);
        Assert.Same(radio, radio.SeenOnCreate);
        Assert.Same(radio, Radio.Instance);
        Assert.Single(_world.Survivors.Roots);
    }

    [Fact]
    public void First_use_prefers_the_component_of_a_loaded_scene()
    {
        var placed = _world.ActiveScene.Add("Station").Add<Radio>();

        Assert.Same(placed, Radio.Instance);
        Assert.Empty(_world.Survivors.Roots);
    }

    [Fact]
    public void Replacing_the_instance_destroys_the_object_before_and_nothing_else()
    {
        var first = Radio.Instance;
        var second = _world.ActiveScene.Add("Second").Add<Radio>();
        // Adding a second component replaces nothing; the assignment does, and it also moves the
        // new owner to the survivors.
        Radio.Instance = second;

        Assert.True(first.Owner.Destroyed);
        Assert.Same(second, Radio.Instance);
        Assert.Same(_world.Survivors, second.Owner.Scene);
    }

    [Fact]
    public void After_its_end_there_is_none_until_a_new_world_begins()
    {
        Radio.Instance.Owner.Destroy();
        // Once destroyed, the singleton is not created again on reading, which keeps late callers
        // from reviving it during shutdown.
        Assert.Null(Radio.Instance);
        Assert.Empty(_world.Survivors.Roots);

        _ = new World();
        Assert.NotNull(Radio.Instance);
    }
}
