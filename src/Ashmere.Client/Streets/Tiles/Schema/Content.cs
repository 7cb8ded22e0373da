namespace Ashmere.Model.Map.Schema;

/// <summary>What a tile was made for.</summary>
public enum Content : byte
{
    Unknown = 0,
    Map = 1,
    Mission = 2,
}
