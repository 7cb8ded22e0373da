namespace Korvane.Sdk.ModelFramework;

using System.Collections.Immutable;

/// <summary>What a session keeps of a file.</summary>
/// <param name="Times">When the session has read and written it, the last time first.</param>
/// <param name="IsSaved">Whether the last of these files holds the data.</param>
internal sealed record KeptFile(byte[] Data, ImmutableStack<DateTime> Times, bool IsSaved = false)
{
    public static KeptFile Open(byte[] data, DateTime time) => new(data, [time], IsSaved: true);

    public KeptFile SaveAt(DateTime time) => new(Data, Times.Push(time), IsSaved: true);

    /// <summary>
    /// Whether a file of this time was there before the one that is kept, and is back with its folder. Any other comes from another
    /// computer, which may well have written it earlier than this one has.
    /// </summary>
    public bool IsFormer(DateTime time) => time < Times.Last() || Times.Pop().Contains(time);
}
