namespace Ashmere.Model;

/// <summary>How long a safehouse lasts at a level.</summary>
public sealed class SafeHouseEvacuationInfo
{
    public int Level;
    public int EvacuationInMinutes;
}
