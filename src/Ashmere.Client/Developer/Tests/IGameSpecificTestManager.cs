namespace Korvane.TestRunner;

/// <summary>What a test runner outside the game asks of it.</summary>
public interface IGameSpecificTestManager
{
    void RegisterCallbacks();

    void UnregisterCallbacks();

    void ResetGameToInitialState();

    bool IsGameLoaded();

    void Initialize();

    void Deinitialize();

    void ResetPlayer();

    string GetGuid();

    string GetDevice();

    string GetPlatform();

    IEnumerator UploadTestResults();
}
