namespace Korvane.Sdk.Math;

using Korvane.Engine;

public static class TimeHelpers
{
    /// <summary>The engine's time since the game started.</summary>
    public static long GetTimeInMilliseconds() => (long)((float)World.Current.Clock.Time * 1000f);
}
