namespace Ashmere.Model;

/// <summary>A time from <see cref="Start"/> up to, but not including, <see cref="End"/>, in Unix milliseconds.</summary>
public readonly record struct TimeRange
{
    public readonly long Start;
    public readonly long End;

    public TimeRange(long start) : this(start, start) { }

    /// <summary>Empty when the end lies before the start.</summary>
    public TimeRange(long start, long end)
    {
        Start = start;
        End = Math.Max(start, end);
    }

    /// <summary>A range of that length, a random number of whole minutes after the start of another.</summary>
    public TimeRange(RandomModel random, TimeRange masterRange, long milliseconds)
    {
        var minutes = (int)(milliseconds / TimeSpan.MillisecondsPerMinute);
        ArgumentOutOfRangeException.ThrowIfNegative(minutes, nameof(milliseconds));
        if (masterRange.Minutes < minutes)
            throw new ArgumentException("The range is longer than the one that is to hold it", nameof(milliseconds));

        Start = masterRange.Start + TimeSpan.MillisecondsPerMinute * random.Next(0, masterRange.Minutes - minutes + 1);
        End = Start + milliseconds;
    }

    public bool IsEmpty => Start == End;

    public long Milliseconds => End - Start;

    public int Minutes => (int)(Milliseconds / TimeSpan.MillisecondsPerMinute);

    public bool Contains(long time) => Start <= time && time < End;

    public bool Overlaps(TimeRange other) => Start < other.End && other.Start < End;

    /// <summary>What is left of this range when a part of it is taken out.</summary>
    public void ConsumeUnchecked(TimeRange part, out TimeRange left, out TimeRange right)
    {
        left = new TimeRange(Start, part.Start);
        right = new TimeRange(part.End, End);
    }
}
