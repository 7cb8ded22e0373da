/*
 * Follows scene objects and their components through waking, frames, rest and destruction, and
 * checks transforms and scene loading besides. Recorder components write their callbacks into a
 * shared list, and most checks compare that list with the expected order through Take, which also
 * empties it. Acting components interfere from inside a callback, by destroying, moving or
 * reactivating objects while the world is still walking over them. Frames of 0.001 s are used
 * where no physics step should appear among the calls.
 */
namespace Korvane.Engine.Tests;

public sealed class SceneObjectTests
{
    private readonly World _world = new();

    /// <summary>
    /// The test class is made anew for each test, but the list is static and may hold calls from
    /// the one before.
    /// </summary>
    public SceneObjectTests() => Recorder.Calls.Clear();

    [Fact]
    public void Life_of_a_component_runs_in_order_and_inside_the_calls()
    {
        var template = new SceneObject("a");
        template.Add(new Recorder());
        Assert.Equal("", Recorder.Take());

        _world.ActiveScene.Add(template);
        Assert.Equal("create enable", Recorder.Take());
        // 0.02 s is enough for one physics step, and start comes once, before it. The later frame
        // of 0.001 s is too short for a step, and start isn't repeated after reactivation.
        _world.Frame(0.02f);
        Assert.Equal("start step frame late", Recorder.Take());

        template.Active = false;
        template.Active = true;
        Assert.Equal("disable enable", Recorder.Take());
        _world.Frame(0.001f);
        Assert.Equal("frame late", Recorder.Take());

        template.Destroy();
        Assert.Equal("disable destroy", Recorder.Take());
        Assert.Null(template.Alive());
        _world.Frame(0.1f);
        Assert.Equal("", Recorder.Take());
    }

    [Fact]
    public void An_object_born_inactive_is_created_at_its_first_activation()
    {
        var child = new SceneObject("child") { Active = false };
        child.Add(new Recorder());
        var parent = _world.ActiveScene.Add("parent");
        parent.AddChild(child);
        Assert.Equal("", Recorder.Take());
        Assert.NotNull(parent.GetBelow<Recorder>(includeInactive: true));
        Assert.Null(parent.GetBelow<Recorder>());

        parent.Active = false;
        // The child is active itself now, but its parent isn't, so nothing is created yet.
        // Creation waits until the whole line above is active too.
        child.Active = true;
        Assert.Equal("", Recorder.Take());
        parent.Active = true;
        Assert.Equal("create enable", Recorder.Take());
    }

    [Fact]
    public void An_error_in_one_component_is_logged_once_and_spares_the_others()
    {
        var errors = new List<string>();
        _world.Log.Written += (text, _, _) => errors.Add(text);
        var broken = _world.ActiveScene.Add("broken");
        broken.Add(new Failing());
        broken.Add(new Recorder());
        // The component throws in each of the five frames. The Recorder after it must still get
        // all five, while the log tells of the error once.
        for (var i = 0; i < 5; i++)
            _world.Frame(0.001f);
        Assert.Equal(5, Recorder.Calls.Count(c => c == "frame"));
        var error = Assert.Single(errors);
        Assert.Contains("Failing on 'broken'", error);
    }

    [Fact]
    public void Whoever_ends_or_moves_itself_keeps_no_neighbour_from_waking_or_resting()
    {
        var parent = _world.ActiveScene.Add("parent");
        // Keeps everything asleep while the tree is built, so that the line that activates it
        // wakes all of it in one walk.
        parent.Active = false;
        parent.Add(new Acting { Enabling = self => self.Destroy() });
        parent.Add(new Recorder { Label = "own " });
        parent.AddChild(new SceneObject("ends")).Add(new Acting { Enabling = self => self.Owner.Destroy() });
        parent.AddChild(new SceneObject("first")).Add(new Recorder { Label = "first " });
        // Moving itself to the end while the children are being walked shifts "second" forward. A
        // plain walk by index would skip it.
        parent.AddChild(new SceneObject("moves")).Add(new Acting
        {
            Enabling = self => self.Transform.SetAsLastSibling(),
            Disabling = self => self.Transform.SetAsLastSibling(),
        });
        parent.AddChild(new SceneObject("second")).Add(new Recorder { Label = "second " });

        parent.Active = true;
        Assert.Equal("own create own enable first create first enable second create second enable", Recorder.Take());
        // The children are now first, second, moves. Putting "second" last again places "moves"
        // before it, so the same trap is set for going to rest.
        parent.Transform.Children[1].SetAsLastSibling();
        parent.Active = false;
        Assert.Equal("own disable first disable second disable", Recorder.Take());
    }

    [Fact]
    public void An_object_that_is_switched_on_again_while_it_goes_to_rest_works_as_a_whole()
    {
        var parent = _world.ActiveScene.Add("parent");
        // The parent is switched on again from within its own going to rest. Neither recorder
        // hears a disable or an enable, and both go on getting their frames.
        parent.Add(new Acting { Disabling = self => self.Owner.Active = true });
        parent.Add(new Recorder { Label = "own " });
        parent.AddChild(new SceneObject("child")).Add(new Recorder { Label = "child " });
        // Uses up the start calls, so that the last check sees plain frames.
        _world.Frame(0.001f);
        Recorder.Take();

        parent.Active = false;
        _world.Frame(0.001f);
        Assert.True(parent.ActiveInHierarchy);
        Assert.Equal("own frame child frame own late child late", Recorder.Take());
    }

    [Fact]
    public void What_ends_can_end_itself_and_others_once_more()
    {
        var parent = _world.ActiveScene.Add("parent");
        Recorder first = parent.Add(new Recorder { Label = "first " }), second = parent.Add(new Recorder { Label = "second " });
        var ends = 0;
        parent.Add(new Acting
        {
            Ending = self =>
            {
                // Stops the test from recursing without end should Destroy call OnDestroy again.
                // One call is what is expected.
                if (++ends > 3)
                    return;
                self.Destroy();
                first.Destroy();
                second.Destroy();
                self.Owner.Destroy();
            },
        });
        Recorder.Take();

        parent.Destroy();
        Assert.Equal(1, ends);
        // Both components are disabled before either is destroyed, and the extra Destroy calls
        // from inside add nothing.
        Assert.Equal("first disable second disable first destroy second destroy", Recorder.Take());
        Assert.True(parent.Destroyed);
        Assert.DoesNotContain(parent, _world.ActiveScene.Roots);
    }

    [Fact]
    public void Children_follow_their_parents_turn_and_scale()
    {
        var parent = _world.ActiveScene.Add("parent");
        var child = parent.AddChild(new SceneObject("child"));
        child.Transform.LocalPosition = new Vector3(0, 0, 1);
        parent.Transform.LocalAngles = new Vector3(0, 90, 0);
        // The child's 1 along z becomes 2 by the scale, and the turn by 90 degrees takes it to x.
        parent.Transform.LocalScale = new Vector3(1, 1, 2);
        AssertNear(new Vector3(2, 0, 0), child.Transform.Position);

        var place = child.Transform.Position;
        // Leaving the parent keeps the place in the world and makes the child a root of the scene.
        child.Transform.Parent = null;
        AssertNear(place, child.Transform.Position);
        Assert.Contains(child, _world.ActiveScene.Roots);

        child.Transform.LocalAngles = new Vector3(-30, 40, 10);
        // Angles are read back from 0 to 360, so -30 comes out as 330.
        AssertNear(new Vector3(330, 40, 10), child.Transform.LocalAngles);
        Assert.True(child.Transform.Forward.Y > 0, "negative pitch looks up");
    }

    [Fact]
    public void Scenes_replace_each_other_and_survivors_stay()
    {
        _world.SceneSource = name => name == "Missing" ? null : [new SceneObject(name + " root")];
        var kept = _world.ActiveScene.Add("kept");
        var old = _world.ActiveScene.Add("old");
        _world.Keep(kept);
        var gone = _world.ActiveScene.Add("gone");
        gone.Destroy();
        // Adding an object that is already destroyed must not disturb the change of scenes that
        // follows.
        _world.ActiveScene.Add(gone);

        var loading = _world.LoadScene("Map");
        for (var i = 0; i < 3; i++)
            _world.Frame(0.01f);
        Assert.True(loading.Done);
        Assert.Equal("Map root", Assert.Single(_world.ActiveScene.Roots).Name);
        Assert.True(old.Destroyed);
        Assert.False(kept.Destroyed);

        // A source that returns null ends the loading with no scene, and the map stays active.
        var missing = _world.LoadScene("Missing");
        for (var i = 0; i < 3; i++)
            _world.Frame(0.01f);
        Assert.True(missing.Done);
        Assert.Null(missing.Scene);
        Assert.Equal("Map", _world.ActiveScene.Name);

        // The iterator throws after handing over its first object, so the error comes while the
        // scene is being gathered. The loading must still end, and the half scene must not replace
        // the map.
        _world.SceneSource = _ => Broken();
        var broken = _world.LoadScene("Broken");
        for (var i = 0; i < 3; i++)
            _world.Frame(0.01f);
        Assert.True(broken.Done);
        Assert.Equal("Map", _world.ActiveScene.Name);

        static IEnumerable<SceneObject> Broken()
        {
            yield return new SceneObject("half");
            throw new InvalidOperationException();
        }
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, was {actual}");

    /// <summary>
    /// Runs a given action from inside a callback. Those left null do nothing.
    /// </summary>
    private sealed class Acting : SceneComponent
    {
        public Action<Acting>? Enabling { get; set; }
        public Action<Acting>? Disabling { get; set; }
        public Action<Acting>? Ending { get; set; }

        protected internal override void OnEnable() => Enabling?.Invoke(this);
        protected internal override void OnDisable() => Disabling?.Invoke(this);
        protected internal override void OnDestroy() => Ending?.Invoke(this);
    }

    private sealed class Failing : SceneComponent
    {
        protected internal override void OnFrame() => throw new InvalidOperationException("broken");
    }
}
