namespace Ashmere.Map;

/// <summary>What ends first.</summary>
public enum MissionTimerType
{
    InfestationReset = 0,
    Dynamic = 1,
    EventExpires = 2,
}
