namespace Ashmere.Model;

/// <summary>Something recent that a guild remembers for a while.</summary>
public interface IGuildTimestampedData
{
    long Timestamp { get; }
}
