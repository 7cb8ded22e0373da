namespace Ashmere.Client.Services;

public enum SubsystemState
{
    Undefined = 0,
    Working = 1,
    Ready = 2,
}
