namespace Ashmere.Map;

public enum LocationStatus
{
    Stopped = 0,
    Initializing = 1,
    Paused = 2,
    Running = 3,
    Failed = 4,
}
