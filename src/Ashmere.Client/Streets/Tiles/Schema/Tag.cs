namespace Ashmere.Model.Map.Schema;

/// <summary>What a feature also is.</summary>
public enum Tag : sbyte
{
    Unknown = 0,
    ControlPoint = 1,
    MissionPoint = 2,
    Pitstop = 3,
    Region = 4,
    Statue = 100,
}
