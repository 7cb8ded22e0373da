/*
 * Plays scene transitions frame by frame and checks which scene is active and what became of the
 * objects before it. Go starts the routine of SceneManager and gives it ten frames to end. Calls
 * build on one another, since the outcome depends on the scene that is active when the next one is
 * asked for.
 */
namespace Ashmere.Client.Tests.Flow;

using Ashmere.States;

public sealed class SceneManagerTests
{
    private readonly World _world = new() { SceneSource = name => [new SceneObject(name), new SceneObject("Off") { Active = false }] };

    [Fact]
    public void The_map_stays_loaded_behind_a_fight()
    {
        Go("Loading");
        Go("Map");
        var map = _world.ActiveScene;
        var ground = map.Roots[0];
        Go("Combat");
        Assert.Equal(("Combat", false), (_world.ActiveScene.Name, ground.Active));
        Go("Map");
        Assert.Same(map, _world.ActiveScene);
        // The second root was inactive before the fight and stays so: coming back restores the
        // earlier state instead of switching everything on.
        Assert.Equal((true, false), (ground.Active, map.Roots[1].Active));
    }

    [Theory]
    [InlineData("Map", true)]
    [InlineData("Error", false)]
    public void Other_ways_replace_everything(string next, bool forceSingle)
    {
        Go("Map");
        Go("Combat");
        var ground = _world.ActiveScene.Roots[0];
        Go(next, forceSingle);
        Assert.True(ground.Destroyed);
        Assert.Equal(next, _world.ActiveScene.Name);
    }

    private void Go(string scene, bool forceSingle = false)
    {
        _world.Routines.Start(null, SceneManager.TransitionTo(scene, forceSingle));
        for (var i = 0; i < 10; i++)
            _world.Frame(0.1f);
    }
}
