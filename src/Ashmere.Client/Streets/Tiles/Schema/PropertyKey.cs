namespace Ashmere.Model.Map.Schema;

/// <summary>What a property tells of its feature.</summary>
public enum PropertyKey : sbyte
{
    Unknown = 0,
    Feature = 1,
    Height = 2,
    Levels = 3,
    MinLevel = 4,
    Origin = 5,
    AssociatedBuilding = 6,
}
