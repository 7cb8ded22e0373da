/*
 * The contract that GameDataEntryCollectionAttribute demands of its target type: a string id.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

public interface IGameDataEntry
{
    string Id { get; }
}
