/*
 * Finds the controls of the running fight and sends them pointer events at screen positions, which
 * it can work out from a rotling's place in the world. TryToFindCombatControls must succeed first,
 * because Press and Release reach the controls through the reference it stores. FireAtRotling and
 * TryToHeadshotAliveRotling only press, so the caller has to call Release to lift the finger.
 */
namespace Ashmere.Test.Combat;

using Ashmere.Combat;
using Ashmere.Model.Combat;
using Ashmere.UX.UserInput;

/// <summary>Aims and fires through the real controls of a fight, as a finger does.</summary>
public sealed class TestCombatControls
{
    /// <summary>
    /// Press and Release must send the same id, so that both concern one finger.
    /// </summary>
    private const int Finger = -1;

    /// <summary>Weak, so that no fight outlives its end for it.</summary>
    private readonly WeakReference<CombatControls?> _controls = new(null);

    /// <summary>
    /// Where Release lifts the finger: the position of the last Press, or (0, 0) if there was none.
    /// </summary>
    private Vector2 _lastPosition;

    public static TestCombatControls Instance { get; } = new();

    /// <summary>
    /// Throws when nothing is stored or when Alive() gives null, so each new fight needs another
    /// TryToFindCombatControls.
    /// </summary>
    public CombatControls CombatControls =>
        (_controls.TryGetTarget(out var controls) ? controls.Alive() : null) ?? throw new InvalidOperationException("Invoke 'TryToFindCombatControls()' before use");

    public static Camera MainCamera => World.Current.Use<DrawingService>().MainCamera!;

    /// <summary>The player sees how the fight has ended.</summary>
    public static bool IsCombatEndState => World.Current.Find<MissionEndPopup>() != null;

    public bool TryToFindCombatControls()
    {
        // Overwrites the stored controls even with null, so a failed search also forgets those of
        // an earlier fight.
        _controls.SetTarget(World.Current.Find<CombatControls>());
        return _controls.TryGetTarget(out _);
    }

    /// <summary>
    /// Takes the first rotling that has a model, whether alive or not, and throws when there is
    /// none.
    /// </summary>
    public void FireAtRotling() => Press(FindRotlingPositionOnScreen());

    public static Vector2 FindRotlingPositionOnScreen() => OnScreen(FindRotling().Transform.Position);

    /// <summary>False, and no shot, when none is alive.</summary>
    public bool TryToHeadshotAliveRotling()
    {
        if (!TryToFindAliveRotling(out var rotling))
            return false;
        // The centre is given in the collider's own space, so it goes to world space before it is
        // projected to the screen.
        Press(OnScreen(FindCollider(rotling!, ColliderType.Head).Owner.Get<Collider>() is { } head ? head.Transform.ToWorld(head.Center) : default));
        return true;
    }

    public static bool TryToFindAliveRotling(out SceneObject? aliveRotling)
    {
        aliveRotling = Rotlings().FirstOrDefault(view => view.Model is { IsAlive: true })?.Owner;
        return aliveRotling != null;
    }

    public static CombatCollider FindCollider(SceneObject rotling, ColliderType type) =>
        rotling.GetAllBelow<CombatCollider>().Find(collider => collider.ColliderType == type)
        ?? throw new InvalidOperationException($"No collider with type: '{type}' was found from rotling: '{rotling.Name}'");

    public void Press(Vector2 position)
    {
        _lastPosition = position;
        CombatControls.SetPointerDown(Finger, position);
    }

    public void Release() => CombatControls.SetPointerUp(Finger, _lastPosition);

    public static SceneObject FindRotling() => Rotlings().First().Owner;

    private static Vector2 OnScreen(Vector3 place)
    {
        var pixel = MainCamera.WorldToScreen(place);
        // Drops the third coordinate, since a pointer position has only two.
        return new Vector2(pixel.X, pixel.Y);
    }

    /// <summary>
    /// Views without a model are left out, so whoever takes a view from here can read its model.
    /// Unlike ObjectFinder, this looks only in the scenes and not among the survivors.
    /// </summary>
    private static IEnumerable<CombatRotlingView> Rotlings() =>
        World.Current.Scenes.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllBelow<CombatRotlingView>()).Where(view => view.Model != null);
}
