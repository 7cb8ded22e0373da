namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>
/// The game's own random stream. Client and backend draw the same numbers from it, so the number and the order of a
/// rule's draws are part of the rule. Not the SDK's generator of the same name, whose numbers differ.
/// </summary>
public sealed class RandomModel
{
    public int State { get; set; }

    public int CallCount { get; set; }

    public int InitialSeed { get; set; }

    public RandomModel() { }

    public RandomModel(int seed)
    {
        InitialSeed = seed;
        State = seed;
    }

    public int Next(int maxExclusive)
    {
        CheckBound(maxExclusive);
        CallCount++;
        var state = State;
        var result = HashMod(ref state, maxExclusive);
        State = state;
        return result;
    }

    public int Next(int minInclusive, int maxExclusive) => minInclusive + Next(maxExclusive - minInclusive);

    /// <summary>A number from 0 up to, but not including, 1.</summary>
    public FixedPoint Next() => FixedPoint.CreateWithInternalValue(Next(FixedPoint.Scale));

    /// <summary>Draws once and returns an index; its weight is its share of the draws.</summary>
    public int WeightedNext(List<int> weights)
    {
        ArgumentNullException.ThrowIfNull(weights);
        var sum = 0;
        foreach (var weight in weights)
            sum += weight;
        if (sum == 0)
            throw new ArgumentException("Total weights must exceed 0", nameof(weights));

        var draw = Next(sum);
        var index = 0;
        while (draw >= weights[index])
            draw -= weights[index++];
        return index;
    }

    public T GetRandomElement<T>(T[] array) => array[Next(array.Length)];

    public T GetRandomElement<T>(List<T> list, bool remove)
    {
        var index = Next(list.Count);
        var element = list[index];
        if (remove)
            list.RemoveAt(index);
        return element;
    }

    /// <summary>The first number of a stream with that seed, without a stream.</summary>
    public static int GetValue(int seed, int maxExclusive)
    {
        CheckBound(maxExclusive);
        return HashMod(ref seed, maxExclusive);
    }

    /// <summary>One step of a stream whose state the caller keeps.</summary>
    public static int HashMod(ref int seed, int maxExclusive)
    {
        seed = (seed * 1103515245 + 12345) & int.MaxValue;
        return (seed >> 4) % maxExclusive;
    }

    private static void CheckBound(int maxExclusive)
    {
        if (maxExclusive == 0)
            throw new ArgumentException("Positive non-zero integer expected", nameof(maxExclusive));
    }
}
