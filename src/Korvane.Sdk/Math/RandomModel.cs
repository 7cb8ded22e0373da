namespace Korvane.Sdk.Math;

/// <summary>
/// A seeded generator whose draws are the same on every machine. Saving its two properties saves the whole stream.
/// </summary>
public sealed class RandomModel : IRandomModel
{
    private const ulong Multiplier = 6364136223846793005;
    private const ulong Increment = 1442695040888963407;
    private const ulong InitialState = 5573589319906701683;

    public RandomModel() => State = (long)InitialState;

    public RandomModel(long seed)
    {
        State = seed + (long)Increment;
        Seed = seed;
    }

    public long State { get; set; }

    public long Seed { get; set; }

    /// <summary>
    /// Turns within 32 bits, except that bits above them fall into the low half. Saved streams rely on exactly this.
    /// </summary>
    public static ulong RotateRight(ulong number, int bits) => number >> bits | number << (32 - bits);

    public int Next(int maxExclusive)
    {
        if (maxExclusive < 1)
            throw new ArgumentException("Positive non-zero integer expected", nameof(maxExclusive));

        var state = (ulong)State;
        State = (long)(state * Multiplier + Increment);
        var mixed = (state ^ state >> 18) >> 27;
        return (int)((uint)RotateRight(mixed, (int)(state >> 59)) & int.MaxValue) % maxExclusive;
    }

    public FixedPoint Next() => FixedPoint.CreateWithInternalValue(Next(FixedPoint.Scale));

    public int Next(int minInclusive, int maxExclusive)
    {
        if (minInclusive >= maxExclusive)
            throw new ArgumentException("maxExclusive must be larger than minInclusive", nameof(maxExclusive));

        return minInclusive + Next(maxExclusive - minInclusive);
    }

    /// <summary>An index into <paramref name="weights"/>, the likelier the greater its weight.</summary>
    public int WeightedNext(IList<int> weights)
    {
        ArgumentNullException.ThrowIfNull(weights);
        var total = 0;
        for (var i = 0; i < weights.Count; i++)
            total += weights[i];
        if (total == 0)
            throw new ArgumentException("Total weights must exceed 0", nameof(weights));

        var rest = Next(total);
        var index = 0;
        while (rest >= weights[index])
            rest -= weights[index++];
        return index;
    }

    public T GetRandomElement<T>(T[] array) => array[Next(array.Length)];

    public T GetRandomElement<T>(IList<T> list, bool remove)
    {
        var index = Next(list.Count);
        var element = list[index];
        if (remove)
            list.RemoveAt(index);
        return element;
    }
}
