namespace Vexo.Sdk;

/// <summary>
/// A save context that can store several models as one. Models refer to each other, so a game that ends between two
/// files must not leave new ones beside old ones.
/// </summary>
public interface IBatchSaveContext : ISaveContext
{
    /// <summary>Stores all of the models or, when it throws, none. The primary model has the empty id.</summary>
    void SaveModels(IReadOnlyList<KeyValuePair<string, byte[]>> models);
}
