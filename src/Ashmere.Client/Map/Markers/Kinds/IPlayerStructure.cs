namespace Ashmere.Map;

/// <summary>Something that players left on the map, and what its sign tells.</summary>
public interface IPlayerStructure
{
    string Label { get; }

    /// <summary>How hard it is there, if that counts.</summary>
    string Level => "";

    /// <summary>It won't be there much longer.</summary>
    bool IsInDanger { get; }
}
