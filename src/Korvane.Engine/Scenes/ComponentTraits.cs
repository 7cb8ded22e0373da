/*
 * Caches, for each component type, which callbacks it overrides, so that reflection is needed only
 * on first use; SceneComponent then passes the answer to World.List and World.Unlist.
 */
namespace Korvane.Engine;

using System.Collections.Concurrent;
using System.Reflection;

/// <summary>Which phases of a frame a type of component takes part in, found once from what it overrides.</summary>
internal sealed class ComponentTraits
{
    private static readonly ConcurrentDictionary<Type, ComponentTraits> s_known = new();

    private ComponentTraits(Type type)
    {
        HasFrame = Overrides(type, nameof(SceneComponent.OnFrame));
        HasLateFrame = Overrides(type, nameof(SceneComponent.OnLateFrame));
        HasPhysicsStep = Overrides(type, nameof(SceneComponent.OnPhysicsStep));
        HasStart = Overrides(type, nameof(SceneComponent.OnStart));
    }

    public bool HasFrame { get; }
    public bool HasLateFrame { get; }
    public bool HasPhysicsStep { get; }
    public bool HasStart { get; }

    public static ComponentTraits Of(Type type) => s_known.GetOrAdd(type, static t => new ComponentTraits(t));

    /// <summary>
    /// The declaring type is the most derived class that overrides the method, so an override
    /// inherited from a class in between counts too. Empty parameter types pick the callback among
    /// overloads.
    /// </summary>
    private static bool Overrides(Type type, string name) =>
        type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes)!
            .DeclaringType != typeof(SceneComponent);
}
