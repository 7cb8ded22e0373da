namespace Korvane.Sdk.Math;

public interface IRandomModel
{
    long State { get; }

    long Seed { get; }

    /// <summary>A whole number from 0 up to, but not including, <paramref name="maxExclusive"/>.</summary>
    int Next(int maxExclusive);

    /// <summary>A number from 0 up to, but not including, 1.</summary>
    FixedPoint Next();
}
