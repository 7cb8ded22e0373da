namespace Korvane.Sdk.UX.Input;

/// <summary>One finger on a touch control, in screen pixels.</summary>
public sealed class PointerData(int id)
{
    public enum Phase
    {
        None = 0,

        /// <summary>For exactly one frame.</summary>
        Started = 1,
        Stationary = 2,
        Moving = 3,

        /// <summary>For exactly one frame.</summary>
        Ended = 4,
    }

    public Phase CurrentPhase { get; set; }

    public int Id { get; } = id;

    public Vector2 Pos { get; set; }

    public Vector2 LastPos { get; set; }

    public Vector2 StartPos { get; set; }

    public Vector2 EndPos { get; set; }

    public bool IsDown { get; set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta => Pos - LastPos;
}
