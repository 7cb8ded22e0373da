/*
 * Keeps the test manager constructed last in a static property, so that a runner needs no
 * reference to it, and leaves the whole contract to the subclass.
 */
namespace Korvane.TestRunner;

/// <summary>The runner reaches the one that was made last.</summary>
public abstract class BaseTestManager : IGameSpecificTestManager
{
    /// <summary>
    /// Runs before the body of the subclass's constructor, so Instance can be seen while that body
    /// is still at work.
    /// </summary>
    protected BaseTestManager() => Instance = this;

    public static IGameSpecificTestManager? Instance { get; private set; }

    public abstract string GetGuid();

    public abstract void Initialize();

    public abstract void Deinitialize();

    public abstract bool IsGameLoaded();

    public abstract void RegisterCallbacks();

    public abstract void ResetGameToInitialState();

    public abstract void ResetPlayer();

    public abstract void UnregisterCallbacks();

    public abstract string GetDevice();

    public abstract string GetPlatform();

    public abstract IEnumerator UploadTestResults();
}
