namespace Vexo.Sdk;

/// <summary>One player's running game, as its host sees it.</summary>
public interface IGameSession
{
    /// <summary>
    /// Loads the primary model (a null <paramref name="id"/>) or a model stored apart from it.
    /// Returns the bytes to store when loading changed the data, otherwise null.
    /// </summary>
    byte[]? LoadModel(string? id, byte[]? data);

    void ExecuteCommand(ICommandExecutionContext context, long time, byte[] data);

    void Save(ISaveContext context);

    /// <summary>Takes over the content that the content service holds for a finished load.</summary>
    void ConsumeContent(ICommandExecutionContext context, Guid transactionId, string definitionType, string path);

    /// <summary>The session's implementation of a feature, or null when it has none.</summary>
    T? GetFeature<T>()
        where T : class;

    ISharedModelManager CreateSharedModelManager();
}
