namespace Ashmere.Model.Content;

using System.Runtime.CompilerServices;
using Korvane.Sdk.Math;

public sealed partial class Ged
{
    /// <summary>
    /// The tunable with that key, as a string, int, long, bool, FixedPoint or float. Code has no defaults of its own: a
    /// missing key is an error.
    /// </summary>
    public T GetConfig<T>(string key) => Value<T>(Find<Configuration>(key), key, "config");

    /// <summary>The tunable of the tutorial with that key; the same types as <see cref="GetConfig"/>.</summary>
    public T GetFTUEConfig<T>(string key) => Value<T>(Find<FTUEConfiguration>(key), key, "FTUE config");

    private static T Value<T>(Tunable? row, string key, string table)
    {
        if (row == null)
            throw new ArgumentException($"Unknown {table} entry {key}");
        if (typeof(T) == typeof(string))
            return Relabel<string, T>(row.StringValue);
        if (typeof(T) == typeof(int))
            return Relabel<int, T>(row.IntValue);
        if (typeof(T) == typeof(long))
            return Relabel<long, T>(row.LongValue);
        if (typeof(T) == typeof(bool))
            return Relabel<bool, T>(row.BoolValue);
        if (typeof(T) == typeof(FixedPoint))
            return Relabel<FixedPoint, T>(row.FixedPointValue);
        if (typeof(T) == typeof(float))
            return Relabel<float, T>((float)row.FixedPointValue);
        throw new ArgumentException($"Unsupported {table} type {typeof(T).Name}");
    }

    // Both types are the same here; a cast by way of object would allocate.
    private static TTo Relabel<TFrom, TTo>(TFrom value) => Unsafe.As<TFrom, TTo>(ref value);
}
