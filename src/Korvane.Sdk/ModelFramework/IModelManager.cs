namespace Korvane.Sdk.ModelFramework;

/// <summary>The player's models, as a running command sees them.</summary>
public interface IModelManager
{
    T Create<T>()
        where T : class, IModel, new();

    /// <summary>Removes the model when the running command ends.</summary>
    void Delete(IModel model);

    /// <summary>Creates a model that is stored apart. The caller keeps the reference in a model.</summary>
    DynamicModelRef<T> CreateDynamicModel<T>()
        where T : class, IModel, new();

    void SubscribeInbox();

    /// <summary>Takes the oldest inbox payload; it is executed after the running command.</summary>
    void ExecuteInboxCommand();

    IReadOnlyDictionary<long, IModel> GetAllModels();
}
