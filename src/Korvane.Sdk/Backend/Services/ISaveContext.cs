namespace Vexo.Sdk;

/// <summary>Where a game session's models are written.</summary>
public interface ISaveContext
{
    ILoggingService LoggingService { get; }

    /// <summary>Whether something waits to be stored together with the models, even if they didn't change.</summary>
    bool HasMore => false;

    /// <summary>Stores the primary model.</summary>
    void SaveModel(byte[] data);

    void SaveModel(string id, byte[] data);

    /// <summary>
    /// Stores models that refer to each other; the primary one has the empty id. Who can store all of them or none does
    /// so here, because a game that ends between two files must not leave new ones beside old ones.
    /// </summary>
    void SaveModels(IReadOnlyList<KeyValuePair<string, byte[]>> models)
    {
        foreach (var (id, data) in models)
        {
            if (id.Length == 0)
                SaveModel(data);
            else
                SaveModel(id, data);
        }
    }

    /// <summary>Who stores beside the game returns when all is safe. Throws if it isn't; then it waits for the next save.</summary>
    void Finish()
    {
    }
}
