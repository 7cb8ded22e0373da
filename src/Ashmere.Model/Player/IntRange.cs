/*
 * Stores a start and a length and derives the excluded end from them. The constructor, and FromTo
 * through it, set the length by way of the property, so a negative one throws.
 */
namespace Ashmere.Model;

/// <summary>Whole numbers from <see cref="Start"/> up to, but not including, <see cref="End"/>.</summary>
public struct IntRange : IEquatable<IntRange>
{
    public int Start;

    private int _length;

    public IntRange(int start, int length)
    {
        Start = start;
        Length = length;
    }

    public int Length
    {
        readonly get => _length;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value, "length");
            _length = value;
        }
    }

    /// <summary>
    /// Added as long, so a range that reaches past the largest int doesn't wrap round and Contains
    /// still works.
    /// </summary>
    public readonly long End => (long)Start + _length;

    /// <summary>
    /// FromTo(3, 7) holds 3 to 6, FromTo(3, 3) is empty and FromTo(7, 3) throws.
    /// </summary>
    public static IntRange FromTo(int left, int right) => new(left, right - left);

    public readonly bool Contains(int x) => Start <= x && x < End;

    public readonly bool Equals(IntRange other) => Start == other.Start && _length == other._length;

    public override readonly bool Equals(object? obj) => obj is IntRange other && Equals(other);

    public override readonly int GetHashCode() => Start ^ _length;

    public override readonly string ToString() => $"[{Start}, {End}[";
}
