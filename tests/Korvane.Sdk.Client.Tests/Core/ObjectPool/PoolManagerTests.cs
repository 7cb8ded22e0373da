/*
 * Checks how the pool lends copies of a template, takes them back and counts them, in a fresh
 * world for each test. Handing out and returning both take effect only with a later frame, so the
 * tests step through frames between a call and what they expect of it. Errors are gathered from
 * the world's log, and the Diary component notes the callbacks an instance receives.
 */
namespace Korvane.Sdk.Client.Tests.Core.ObjectPool;

using System.Numerics;
using System.Runtime.CompilerServices;
using Korvane.Engine;
using global::ObjectPool;

public sealed class PoolManagerTests
{
    private readonly World _world = new();
    private readonly List<string> _errors = [];
    private readonly SceneObject _template = MakeTemplate("Rotling");

    /// <summary>
    /// Gathers whatever is logged, of any kind, so an empty list means that nothing was logged at
    /// all.
    /// </summary>
    public PoolManagerTests() => _world.Log.Written += (text, _, _) => _errors.Add(text);

    private sealed class Diary : PoolableBehaviour
    {
        /// <summary>
        /// Static, because the pool makes the components itself and a test has no other hold on
        /// them. It outlives a test, so those that read it clear it first.
        /// </summary>
        public static readonly List<string> Entries = [];

        public override void Resurrect(bool newInstance) => Entries.Add($"resurrect {newInstance}");

        public override void Restart() => Entries.Add("restart");

        public override void Recycle() => Entries.Add("recycle");
    }

    [Fact]
    public void Handed_out_instances_come_on_with_the_next_frame_and_are_used_again()
    {
        Diary.Entries.Clear();
        _template.Add<Diary>();

        var first = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        Assert.False(first.Active);
        Frames(1);
        Assert.True(first.ActiveInHierarchy);

        PoolManager.RecycleInstance(first);
        // An instance returned in this frame is not lent again before the next one, so the pool
        // has to make a second.
        Assert.NotSame(first, PoolManager.PooledInstantiate(_template, Activation.KeepDisabled));
        Frames(1);
        // Two instances were made, and their first entries are not the point here. The one kept
        // disabled adds no restart, so what remains is the story of the first.
        Diary.Entries.RemoveAll(entry => entry == "resurrect True");
        var again = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        Frames(1);

        Assert.Same(first, again);
        Assert.Equal(["restart", "recycle", "resurrect False", "restart"], Diary.Entries);
        Assert.Empty(_errors);
    }

    [Fact]
    public void A_rectangle_keeps_the_place_that_its_template_has_on_a_parent()
    {
        var corner = new SceneObject("Badge", new UiRect
        {
            AnchorMin = Vector2.One,
            AnchorMax = Vector2.One,
            AnchoredPosition = new(-5, -5),
            SizeDelta = new(8, 8),
        });
        var parent = _world.ActiveScene.Add(new SceneObject("Card", new UiRect { SizeDelta = new(100, 60) }));

        var badge = (UiRect)PoolManager.PooledInstantiate(corner, parent.Transform, Activation.ActivateSelf).Transform;
        // The parent's upper right corner lies at (50, 30) from its centre, and the offset of -5
        // each way leads to (45, 25).
        Assert.Equal(new Vector3(45, 25, 0), badge.LocalPosition);

        // A user may move the rectangle; the next one must still find it where the template puts
        // it.
        badge.AnchorMin = badge.AnchorMax = Vector2.Zero;
        PoolManager.RecycleInstance(badge.Owner);
        Frames(1);
        Assert.Same(badge, PoolManager.PooledInstantiate(corner, parent.Transform, Activation.ActivateSelf).Transform);
        Assert.Equal(new Vector3(45, 25, 0), badge.LocalPosition);
    }

    [Fact]
    public void A_delayed_return_leaves_the_next_user_alone()
    {
        var instance = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        // The delayed return is overtaken by the immediate one. When its 0.3 s are over the
        // instance has a new user, from whom it must not be taken.
        PoolManager.RecycleInstance(instance, 0.3f);
        PoolManager.RecycleInstance(instance);
        Frames(1);
        Assert.Same(instance, PoolManager.PooledInstantiate(_template, Activation.ActivateSelf));
        Frames(5);

        Assert.True(instance.ActiveInHierarchy);
        AssertCounts(_template, leased: 1, free: 0);
    }

    [Fact]
    public void What_goes_with_its_scene_before_its_return_is_nobodys_fault()
    {
        var instance = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        PoolManager.RecycleInstance(instance, 0.3f);
        // Destroyed while its delayed return is pending, the instance leaves the leased count
        // without an error and does not become free.
        instance.Destroy();
        Frames(5);

        Assert.Empty(_errors);
        AssertCounts(_template, leased: 0, free: 0);
    }

    [Fact]
    public void Misuse_is_reported_and_changes_nothing()
    {
        var stranger = _world.ActiveScene.Add("Stranger");
        var instance = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        var lost = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        PoolManager.RecycleInstance(null);
        PoolManager.RecycleInstance(instance);
        PoolManager.RecycleInstance(instance);
        // An object that the pool never lent is left as it is, without a message.
        PoolManager.RecycleInstance(stranger);
        PoolManager.RecycleInstance(lost);
        // Destroyed between the request and the frame that carries it out, which is reported,
        // unlike the end during a delay above. It then counts neither as leased nor as free.
        lost.Destroy();
        Frames(2);

        Assert.Equal(
            [
                "Pooling Error: Attempt to recycle an instance that has already been destroyed (or is null)",
                "Trying to recycle already recycled object \"Rotling\". Ignoring..",
                "Object Rotling was prematurely destroyed. Unable to return the object back to the pool.",
            ],
            _errors);
        Assert.True(stranger.ActiveInHierarchy);
        AssertCounts(_template, leased: 0, free: 1);
    }

    [Fact]
    public void What_exceeds_the_capacity_is_destroyed_on_return()
    {
        // The limit does not stop three from being lent at once; it applies on return, when the
        // third finds two already free.
        PoolManager.Instance.SetCapacityLimit(_template, 2, destroyExcess: false);
        var instances = Enumerable.Range(0, 3).Select(_ => PoolManager.PooledInstantiate(_template, Activation.ActivateSelf)).ToList();
        instances.ForEach(instance => PoolManager.RecycleInstance(instance));
        Frames(1);

        AssertCounts(_template, leased: 0, free: 2);
        Assert.True(instances[2].Destroyed);
        // The result is the number of instances made: 2 are free, so 3 are added, and a second
        // call adds none. The limit of 2 does not hold this back. Lowering it to 1 then destroys 4
        // of the 5.
        Assert.Equal(3, PoolManager.Instance.EnsureCapacity(_template, 5, absolute: false));
        Assert.Equal(0, PoolManager.Instance.EnsureCapacity(_template, 5, absolute: false));
        Assert.Equal(4, PoolManager.Instance.SetCapacityLimit(_template, 1, destroyExcess: true));
    }

    [Fact]
    public void A_policy_empties_the_idle_pool_that_was_not_used_for_longest()
    {
        const string policy = "HeroGroupPolicy";
        PoolManager.Instance.SetAllocationPolicy(policy, 4);
        var heroes = Enumerable.Range(0, 5).Select(i => MakeTemplate($"Hero{i}")).ToList();
        foreach (var hero in heroes)
        {
            PoolManager.RecycleInstance(PoolManager.PooledInstantiate(hero, Activation.ActivateSelf, policy), policy);
            // The frame gives each pool a different time of last use. The fifth return exceeds the
            // policy's 4, and Hero0 has been idle for longest.
            Frames(1);
        }

        AssertCounts(heroes[0], leased: 0, free: 0);
        Assert.All(heroes.Skip(1), hero => AssertCounts(hero, leased: 0, free: 1));

        PoolManager.Instance.SetAllocationPolicy(policy, 0);
        // The templates in the list are spared, even with a limit of 0.
        PoolManager.Instance.CleanUp(policy, [heroes[1]]);
        Assert.All(heroes.Skip(2), hero => AssertCounts(hero, leased: 0, free: 0));
        AssertCounts(heroes[1], leased: 0, free: 1);
    }

    [Fact]
    public void Components_added_at_run_time_join_the_object_only_when_they_are_persistent()
    {
        Diary.Entries.Clear();
        var instance = PoolManager.PooledInstantiate(_template, Activation.ActivateSelf);
        Frames(1);
        var visitor = instance.AddPoolableBehaviour<Diary>(persistent: false);
        var resident = instance.AddPoolableBehaviour<Diary>(persistent: true);
        // Without force, Detach removes only a component that is not persistent. The single
        // recycle entry below therefore comes from the resident.
        resident.Detach(force: false);
        visitor.Detach(force: false);
        Assert.True(visitor.Destroyed);
        Assert.False(resident.Destroyed);

        Diary.Entries.Clear();
        PoolManager.RecycleInstance(instance);
        Assert.Equal(["recycle"], Diary.Entries);
    }

    [Fact]
    public void What_ends_with_its_scene_is_not_held()
    {
        var ended = UseAndEnd();
        GC.Collect();
        Assert.False(ended.TryGetTarget(out _));
    }

    // In a method of its own, because a test's locals live as long as the test.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<SceneObject> UseAndEnd()
    {
        _template.Add<Diary>();
        var parent = _world.ActiveScene.Add("Map");
        var instance = PoolManager.PooledInstantiate(_template, parent.Transform, Activation.ActivateSelf);
        Frames(1);
        // The instance goes down with its parent and is never returned, so the pool has to let go
        // of it by itself, or the weak reference would still find it.
        parent.Destroy();
        Frames(1);
        return new(instance);
    }

    private static SceneObject MakeTemplate(string name) => new(name);

    private static void AssertCounts(SceneObject template, int leased, int free)
    {
        PoolManager.Instance.GetCount(template, out var actualLeased, out var actualFree);
        Assert.Equal((leased, free), (actualLeased, actualFree));
    }

    private void Frames(int count)
    {
        // A frame lasts 0.1 s, so five of them outlast the delays of 0.3 s used above.
        for (var i = 0; i < count; i++)
            _world.Frame(0.1f);
    }
}
