/*
 * Adds a poolable component and attaches it at once; `Attach` skips `Resurrect` if `OnEnable`
 * already called it.
 */
namespace ObjectPool;

using Korvane.Engine;

public static class PoolableExtensions
{
    public static T AddPoolableBehaviour<T>(this SceneObject sceneObject, bool persistent) where T : PoolableBehaviour, new()
    {
        var added = sceneObject.Add<T>();
        added.Attach(persistent);
        return added;
    }
}
