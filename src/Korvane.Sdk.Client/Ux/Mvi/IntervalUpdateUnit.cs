namespace Korvane.Sdk.UX.Mvi;

public enum IntervalUpdateUnit
{
    None = 0,
    Frames = 1,
    Milliseconds = 2,
}
