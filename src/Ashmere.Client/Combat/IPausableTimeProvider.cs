namespace Ashmere.Combat;

/// <summary>The clock of a fight: it stands still while the fight is paused.</summary>
public interface IPausableTimeProvider
{
    /// <summary>Milliseconds.</summary>
    long GetTime();

    bool IsPaused();
}
