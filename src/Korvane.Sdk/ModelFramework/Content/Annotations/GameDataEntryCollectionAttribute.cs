/*
 * Ties a class or member to a type of game data entry, kept in Type.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field | AttributeTargets.Property)]
public sealed class GameDataEntryCollectionAttribute : Attribute
{
    public GameDataEntryCollectionAttribute(Type type)
    {
        // Attribute constructors run when reflection reads the annotation, so a wrong type
        // compiles and throws only then.
        if (!typeof(IGameDataEntry).IsAssignableFrom(type))
            throw new InvalidOperationException(
                "GameDataEntryCollectionAttribute may only have an IGameDataEntry as target type, "
                + $"which {type.FullName} isn't");

        Type = type;
    }

    public Type Type { get; }
}
