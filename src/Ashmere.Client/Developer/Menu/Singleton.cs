namespace Korvane.Sdk.DebugMenu;

using Korvane.Sdk.Core;

/// <summary>One more than the first makes way for it.</summary>
public abstract class Singleton<T> : SingletonComponent<T> where T : Singleton<T>, new()
{
    protected override void OnCreate()
    {
        if (Instance == this)
        {
            World.Keep(Owner);
            return;
        }

        World.Log.Warning($"Cannot instantiate duplicate {typeof(T).FullName} (Singleton)!");
        Owner.Destroy();
    }
}
