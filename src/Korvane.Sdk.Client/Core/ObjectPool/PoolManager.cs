/*
 * Lends out copies of template objects and takes them back, with one pool per template id. A
 * hand-out leases a free instance or copies the template, places it, resurrects its scripts and
 * queues it for activation. A return runs as a routine that recycles the scripts, parks the
 * instance under the staging node and later lists it as free or destroys it. A record per instance
 * ties it to its template and numbers its uses, which lets a delayed return notice that it came
 * too late. Named policies empty the pools that were used least recently when too many lie idle.
 */
namespace ObjectPool;

using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;
using Korvane.Engine;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>
/// Keeps instances of templates for reuse. An instance is handed out switched off and comes on with the next flush,
/// in a frame step or at the end of the frame; on its way back it takes one frame until it can be handed out again.
/// </summary>
public sealed class PoolManager : SingletonComponent<PoolManager>
{
    /// <summary>
    /// Only the starting size of a pool's list; the pool grows past it freely.
    /// </summary>
    public const int InitialCapacity = 8;

    private static readonly ILog s_log = LogManager.GetLogger<PoolManager>();

    /// <summary>
    /// Keyed by template id. An entry stays once made, even when its free instances are destroyed.
    /// </summary>
    private readonly Dictionary<int, PoolInfo> _pools = [];
    /// <summary>
    /// Keyed by template id too. A template without an entry has no limit, and the limit counts
    /// free instances only.
    /// </summary>
    private readonly Dictionary<int, int> _capacityLimits = [];

    /// <summary>An instance may end with its scene and never come back, so this table holds none of them.</summary>
    private readonly ConditionalWeakTable<SceneObject, InstanceInfo> _instances = [];

    private readonly Dictionary<string, RecyclePolicy> _policies = [];
    private readonly List<PoolInfo> _idlePools = [];
    private List<SceneObject> _activationQueue = [];
    private List<SceneObject> _activating = [];
    /// <summary>
    /// Also the mark of a returned instance: `Return` takes whatever has this parent as already
    /// given back.
    /// </summary>
    private Transform _staging = null!;
    private Transform _templates = null!;

    public static SceneObject PooledInstantiate(
        SceneObject template, Vector3 position, Quaternion rotation, Activation activation, string? policyName = null) =>
        PooledInstantiate(template, position, rotation, null, false, activation, policyName);

    public static SceneObject PooledInstantiate(SceneObject template, Activation activation, string? policyName = null) =>
        PooledInstantiate(template, null, false, activation, policyName);

    public static SceneObject PooledInstantiate(
        SceneObject template, Transform? parent, Activation activation, string? policyName = null) =>
        PooledInstantiate(template, parent, false, activation, policyName);

    public static SceneObject PooledInstantiate(
        SceneObject template, Transform? parent, bool worldSpace, Activation activation, string? policyName = null) =>
        Instance.HandOut(template, null, template.Transform.LocalRotation, template.Transform.LocalScale, parent, worldSpace,
            activation, policyName);

    public static SceneObject PooledInstantiate(
        SceneObject template, Vector3 position, Quaternion rotation, Transform? parent, bool worldSpace,
        Activation activation, string? policyName = null) =>
        PooledInstantiate(template, position, rotation, template.Transform.LocalScale, parent, worldSpace,
            activation, policyName);

    public static SceneObject PooledInstantiate(
        SceneObject template, Vector3 position, Quaternion rotation, Vector3 localScale, Transform? parent, bool worldSpace,
        Activation activation, string? policyName = null) =>
        Instance.HandOut(template, position, rotation, localScale, parent, worldSpace, activation, policyName);

    public static void RecycleInstance(SceneObject? instance, string? policyName = null) =>
        RecycleInstance(instance, 0, policyName);

    /// <summary>Takes the instance back after some seconds, unless somebody else returned it by then.</summary>
    public static void RecycleInstance(SceneObject? instance, float delay, string? policyName = null)
    {
        // A null or destroyed instance is only logged. `Instance` is null once the pool itself was
        // destroyed at the end of the game, and the return is then dropped.
        if (instance.Alive() is null)
            World.Current.Log.Error("Pooling Error: Attempt to recycle an instance that has already been destroyed (or is null)");
        else
            Instance?.StartRoutine(Instance.Return(instance!, delay, policyName));
    }

    /// <summary>
    /// Answers whether the template has a pool; without one both counts are 0. An instance in its
    /// one frame of waiting on the way back is in neither count.
    /// </summary>
    public bool GetCount(SceneObject template, out int leased, out int free)
    {
        var known = _pools.TryGetValue(template.Id, out var pool);
        leased = pool?.Leased ?? 0;
        free = pool?.Free.Count ?? 0;
        return known;
    }

    /// <summary>
    /// Makes free instances until there are so many, and answers how many it made. With <paramref name="absolute"/>
    /// the ones that are handed out count too.
    /// </summary>
    public int EnsureCapacity(SceneObject template, int nObjects, bool absolute)
    {
        // Raises a limit that is too low, or the instances made here would be destroyed when they
        // come back. A limit of 5 with 8 objects becomes 8; a higher limit stays, and none is set
        // where there was none.
        if (_capacityLimits.TryGetValue(template.Id, out var limit) && limit < nObjects)
            _capacityLimits[template.Id] = nObjects;

        var pool = GetPool(template.Id, Math.Max(nObjects, InitialCapacity));
        // For 10 objects with 3 free and 4 leased, this makes 3 when absolute and 7 otherwise.
        var missing = Math.Max(0, nObjects - pool.Free.Count - (absolute ? pool.Leased : 0));
        for (var i = 0; i < missing; i++)
        {
            var instance = Create(template);
            instance.Active = false;
            pool.Free.Add(instance);
        }

        return missing;
    }

    /// <summary>Answers how many free instances it destroyed.</summary>
    public int SetCapacityLimit(SceneObject template, int newCapacity, bool destroyExcess)
    {
        // Kept even when nothing is destroyed now, because `Return` checks it for each instance
        // that comes back.
        _capacityLimits[template.Id] = newCapacity;
        if (!destroyExcess || !_pools.TryGetValue(template.Id, out var pool))
            return 0;

        // With 12 free and a new limit of 8, the last 4 go. Leased instances aren't touched.
        var excess = Math.Max(0, pool.Free.Count - newCapacity);
        for (var i = 0; i < excess; i++)
        {
            pool.Free[^1].Destroy();
            pool.Free.RemoveAt(pool.Free.Count - 1);
        }

        return excess;
    }

    /// <summary>
    /// A policy name has an effect only after this call. The limit is a starting value: `AllowIdle`
    /// raises it to the largest number of templates it has seen in use, and a later call here sets
    /// it anew.
    /// </summary>
    public void SetAllocationPolicy(string policyName, int initialLimit)
    {
        if (!_policies.TryGetValue(policyName, out var policy))
            _policies.Add(policyName, policy = new RecyclePolicy());
        policy.SetLimit(initialLimit);
    }

    /// <summary>Has the instance destroyed when it comes back.</summary>
    public void SetDisposable(SceneObject instance)
    {
        if (FindInfo(instance) is { } info)
            info.Disposable = true;
    }

    /// <summary>Empties all idle pools that the policy doesn't allow while the given templates count as in use.</summary>
    public void CleanUp(string policyName, IReadOnlyList<SceneObject> exceptionList) =>
        ApplyPolicy(policyName, null, [.. exceptionList.Select(template => template.Id)]);

    public void RecycleChildren(Transform node)
    {
        // Backwards, because a recycled child leaves the node, and the check inside covers the
        // case that more than one has left. A child that no pool made is only logged and stays.
        for (var i = node.ChildCount - 1; i >= 0; i--)
        {
            if (i < node.ChildCount)
                RecycleInstance(node.Children[i].Owner);
        }
    }

    /// <summary>Finds a template made at run time, or makes an empty one and answers true.</summary>
    public bool GetOrCreateTemplate(string name, out SceneObject template) =>
        GetOrCreateTemplate(name, null, out template);

    /// <summary>Finds the run-time template of the same name, or makes it as a copy and answers true.</summary>
    public bool GetOrCreateTemplate(SceneObject source, out SceneObject template) =>
        GetOrCreateTemplate(source.Name, source, out template);

    protected override void OnCreate()
    {
        _staging = AddInactiveChild("Staging");
        _templates = AddInactiveChild("Templates");
        // Catches what is handed out after the late step, so that it needn't wait for the next
        // frame.
        World.Every(FramePhase.EndOfFrame, ActivateQueued);
    }

    protected override void OnFrame() => ActivateQueued();

    protected override void OnLateFrame() => ActivateQueued();

    /// <summary>Has the components of the pooled object that holds this one listed anew.</summary>
    internal void ForgetScripts(SceneObject sceneObject)
    {
        // Starts at the object itself and stops at the nearest pooled one. `CollectScripts`
        // doesn't enter pooled children, so no list further up can hold the component.
        for (var at = sceneObject; at != null; at = at.Parent)
        {
            if (!_instances.TryGetValue(at, out var info))
                continue;

            // Null makes `GetScripts` collect the list again at its next use.
            info.Scripts = null;
            return;
        }
    }

    private Transform AddInactiveChild(string name) =>
        Owner.AddChild(new SceneObject(name) { Active = false }).Transform;

    private SceneObject HandOut(
        SceneObject template, Vector3? position, Quaternion rotation, Vector3 localScale, Transform? parent, bool worldSpace,
        Activation activation, string? policyName)
    {
        var instance = Lease(template, policyName, out var info);
        // A fresh copy may carry the template's switch. Turned off before it leaves the staging
        // node, it can't come on before it is placed and resurrected.
        instance.Active = false;
        instance.Transform.SetParent(parent, keepWorld: false);
        // Without a parent the instance has left the staging node but belongs to no scene yet.
        if (parent == null)
            World.ActiveScene.Add(instance);
        // Placed before `Resurrect`, so the scripts already find the new parent, position and
        // scale.
        Place(instance.Transform, template.Transform, position, rotation, localScale, worldSpace);
        Resurrect(instance, info);
        // The template's switch is read now, not at the flush. `KeepDisabled` matches neither case
        // and is never queued.
        if (activation == Activation.ActivateSelf || (activation == Activation.TemplateState && template.Active))
            _activationQueue.Add(instance);
        return instance;
    }

    private SceneObject Lease(SceneObject template, string? policyName, out InstanceInfo info)
    {
        var pool = GetPool(template.Id, InitialCapacity);
        // Counted before the policy runs, so this pool is in use there and its free instances
        // aren't destroyed just before one is taken.
        pool.Leased++;
        ApplyPolicy(policyName, template.Id);

        SceneObject instance;
        if (pool.Free.Count > 0)
        {
            instance = pool.Free[0];
            pool.Free.RemoveAt(0);
        }
        else
        {
            instance = Create(template);
        }

        // Never null here: free instances come from `Create` too, which registers each one.
        info = FindInfo(instance)!;
        // A new number for each use; a delayed return that was started in an earlier use sees the
        // difference and gives up.
        info.HandOut++;
        return instance;
    }

    /// <summary>
    /// The capacity matters only when the pool is made; a known pool ignores it.
    /// </summary>
    private PoolInfo GetPool(int templateId, int capacity)
    {
        if (!_pools.TryGetValue(templateId, out var pool))
            _pools.Add(templateId, pool = new PoolInfo(capacity));
        return pool;
    }

    private SceneObject Create(SceneObject template)
    {
        var instance = template.Copy(_staging);
        // The child count is taken now, before any user can add children; `Recycle` relies on
        // that. The template's id is kept instead of the template, so a return needs only the
        // instance.
        _instances.Add(instance, new InstanceInfo(template.Id, template.Name, instance.Transform.ChildCount));
        return instance;
    }

    private static void Place(
        Transform transform, Transform template, Vector3? position, Quaternion rotation, Vector3 localScale, bool worldSpace)
    {
        // The scale is local in both modes; only position and rotation follow `worldSpace`.
        transform.LocalScale = localScale;
        if (worldSpace)
        {
            transform.Position = position ?? template.LocalPosition;
            transform.Rotation = rotation;
            return;
        }

        transform.LocalRotation = rotation;
        // A position given by the caller wins over the template's layout, so the anchors are
        // copied only without one.
        if (position == null && transform is UiRect rect && template is UiRect source)
            TakeAnchors(rect, source);
        else
            transform.LocalPosition = position ?? template.LocalPosition;
    }

    // A rectangle's place counts from its anchors, and the layout of its last use may have changed these.
    private static void TakeAnchors(UiRect rect, UiRect source)
    {
        rect.AnchorMin = source.AnchorMin;
        rect.AnchorMax = source.AnchorMax;
        rect.Pivot = source.Pivot;
        rect.SizeDelta = source.SizeDelta;
        rect.AnchoredPosition = source.AnchoredPosition;
    }

    private void Resurrect(SceneObject instance, InstanceInfo info)
    {
        foreach (var script in GetScripts(instance, info))
        {
            // Only a component that was recycled before went back with this mark.
            var newInstance = !script.Restarted;
            // Cleared so that `OnEnable` calls `Restart` once in this use.
            script.Restarted = false;
            // Set before the call, because `OnEnable` resurrects each script that lacks this mark
            // and would do it a second time.
            script.Resurrected = true;
            script.Resurrect(newInstance);
        }
    }

    private void ActivateQueued()
    {
        if (_activationQueue.Count == 0)
            return;

        // What comes on may take more from the pool, which waits for the next flush.
        (_activating, _activationQueue) = (_activationQueue, _activating);
        foreach (var instance in _activating)
        {
            // An instance may have been destroyed between its hand-out and this flush.
            if (instance.Alive() != null)
                instance.Active = true;
        }

        // Must be empty, since the next swap makes this list the queue.
        _activating.Clear();
    }

    private IEnumerator Return(SceneObject instance, float delay, string? policyName)
    {
        // A second return of the same instance ends here, before it could lower the lease count
        // again.
        if (instance.Transform.Parent == _staging)
        {
            World.Log.Error($"Trying to recycle already recycled object \"{instance.Name}\". Ignoring..");
            yield break;
        }

        if (FindInfo(instance) is not { } info)
            yield break;

        if (delay > 0)
        {
            // Say the delay starts in use 3. If the instance is returned early and lent again, the
            // number is 4 and this routine stops. If it was returned but not lent again, the
            // number is still 3, and the staging parent tells.
            var handOut = info.HandOut;
            yield return Wait.Seconds(delay);

            // By now somebody else may have returned it, and a new user may hold it.
            if (info.HandOut != handOut || instance.Transform.Parent == _staging)
                yield break;
        }

        var pool = GetPool(info.TemplateId, InitialCapacity);
        // Lowered before the check for destruction, or an instance that ended during the delay
        // would count as in use for good.
        pool.Leased--;
        // What waited its time may have gone with its scene.
        if (instance.Destroyed)
            yield break;
        // Read ahead for the message below, which is about an object that is already destroyed.
        var name = instance.Name;
        Recycle(instance, info);
        yield return null;

        if (instance.Destroyed)
        {
            World.Log.Error($"Object {name} was prematurely destroyed. Unable to return the object back to the pool.");
        }
        else if (info.Disposable || (_capacityLimits.TryGetValue(info.TemplateId, out var limit) && pool.Free.Count >= limit))
        {
            // The limit is compared before adding: with a limit of 8, an instance that finds 7
            // free is kept, and one that finds 8 is destroyed.
            instance.Destroy();
        }
        else
        {
            // Undoes any renaming by the last user; the record holds the template's name.
            instance.Name = info.Name;
            pool.Free.Add(instance);
            // Runs after the instance was added, so a pool whose last lease just ended already
            // counts as idle. It is also marked as used most recently, so others are emptied
            // before it.
            ApplyPolicy(policyName, info.TemplateId);
        }
    }

    private InstanceInfo? FindInfo(SceneObject instance)
    {
        if (_instances.TryGetValue(instance, out var info))
            return info;

        s_log.Error(() => $"No template for instance named{instance.Name}");
        return null;
    }

    private void Recycle(SceneObject instance, InstanceInfo info)
    {
        // An instance returned before its flush would otherwise be switched on while it lies in
        // the pool.
        _activationQueue.Remove(instance);
        instance.Active = false;
        // The template had no children, so those found now were added by users and go back to
        // their own pools. With children of its own, the instance keeps them all.
        if (info.ChildCount == 0)
            RecycleChildren(instance.Transform);

        var scripts = GetScripts(instance, info);
        // The list has a parent's scripts before its children's, so going backwards recycles the
        // children first, in the reverse order of `Resurrect`.
        for (var i = scripts.Count - 1; i >= 0; i--)
        {
            scripts[i].Recycle();
            scripts[i].Resurrected = false;
            // Together with the cleared `Resurrected`, this tells the next hand-out that the
            // script is not new.
            scripts[i].Restarted = true;
        }

        // Comes last, as the scripts above may still need the old parent. From here on a further
        // return is refused.
        instance.Transform.SetParent(_staging, keepWorld: false);
    }

    private List<PoolableBehaviour> GetScripts(SceneObject instance, InstanceInfo info)
    {
        // Null means not collected yet. An empty list is a valid result and isn't collected again.
        if (info.Scripts == null)
            CollectScripts(instance, info.Scripts = []);
        return info.Scripts;
    }

    private void CollectScripts(SceneObject sceneObject, List<PoolableBehaviour> into)
    {
        // The object's own scripts come first, then those of each child in turn, depth first.
        foreach (var component in sceneObject.Components)
        {
            if (component is PoolableBehaviour { Temporary: false } script)
                into.Add(script);
        }

        foreach (var child in sceneObject.Transform.Children)
        {
            // A pooled child answers to its own pool.
            if (!_instances.TryGetValue(child.Owner, out _))
                CollectScripts(child.Owner, into);
        }
    }

    private void ApplyPolicy(string? policyName, int? usedTemplateId, HashSet<int>? exceptions = null)
    {
        // Without a policy name, or with one that was never set up, no pool is emptied.
        if (policyName == null || !_policies.TryGetValue(policyName, out var policy))
            return;

        if (usedTemplateId is { } used)
            policy.MarkUsed(used);
        // Marking also adds a template the policy didn't know, so the exceptions are among the ids
        // counted below.
        foreach (var exception in exceptions ?? [])
            policy.MarkUsed(exception);

        var inUse = 0;
        _idlePools.Clear();
        // Least recently used first, so the front of `_idlePools` is what goes first.
        foreach (var templateId in policy.TemplateIds)
        {
            var pool = _pools.GetValueOrDefault(templateId);
            // An exception counts as in use even without a pool. A pool with nothing leased and
            // nothing free counts neither way.
            if (exceptions?.Contains(templateId) == true || pool is { Leased: > 0 })
                inUse++;
            else if (pool is { Free.Count: > 0 })
                _idlePools.Add(pool);
        }

        // One pool at a time during play, so that no single frame pays for many destructions.
        var excess = _idlePools.Count - policy.AllowIdle(inUse);
        // With a peak of 3, one template in use and 4 idle pools, 2 may stay and the excess is 2.
        // `CleanUp` passes no used template and empties both; a hand-out or return empties one. A
        // negative excess empties none.
        for (var i = 0; i < (usedTemplateId == null ? excess : Math.Min(excess, 1)); i++)
            Empty(_idlePools[i]);
    }

    /// <summary>
    /// The pool stays registered and keeps its lease count; the next hand-out makes a new copy.
    /// </summary>
    private static void Empty(PoolInfo pool)
    {
        foreach (var instance in pool.Free)
            instance.Destroy();
        pool.Free.Clear();
    }

    private bool GetOrCreateTemplate(string name, SceneObject? source, out SceneObject template)
    {
        // The name is the only key, so a template found here may stem from a different source with
        // the same name.
        foreach (var child in _templates.Children)
        {
            if (child.Owner.Name == name)
            {
                template = child.Owner;
                return false;
            }
        }

        template = source?.Copy(_templates) ?? _templates.Owner.AddChild(new SceneObject(name));
        return true;
    }

    private sealed class PoolInfo(int capacity)
    {
        /// <summary>Taken from the front, returned to the back.</summary>
        public readonly List<SceneObject> Free = new(capacity);

        /// <summary>
        /// Raised by `Lease` and lowered by `Return`; above 0 it keeps policies from emptying the
        /// pool.
        /// </summary>
        public int Leased;
    }

    private sealed class InstanceInfo(int templateId, string name, int childCount)
    {
        public readonly int TemplateId = templateId;
        public readonly string Name = name;
        public readonly int ChildCount = childCount;
        public List<PoolableBehaviour>? Scripts;
        /// <summary>
        /// Never cleared; `Return` reads it after its one-frame wait, so it may still be set during
        /// that frame.
        /// </summary>
        public bool Disposable;

        /// <summary>Which of its uses the instance is in.</summary>
        public int HandOut;
    }
}
