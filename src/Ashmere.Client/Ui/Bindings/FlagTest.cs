namespace Ashmere.UX;

using System.Globalization;

/// <summary>Whether an enumeration's value holds certain flags. Their names come from the scene.</summary>
internal sealed class FlagTest
{
    private static readonly char[] s_separators = [' ', '.', ',', '|'];
    private Type? _enumeration;
    private ulong _included, _excluded;

    /// <summary>True when all included flags are set and not all of the excluded ones. Fails on a name that the enumeration doesn't have.</summary>
    public bool Passes(object? value, string included, string excluded)
    {
        // A value may be missing at first, so its kind is known only now.
        if (value!.GetType() is var enumeration && enumeration != _enumeration)
            (_included, _excluded, _enumeration) = (Parse(enumeration, included), Parse(enumeration, excluded), enumeration);
        var flags = ToNumber(value);
        return (flags & _included) == _included && (_excluded == 0 || (flags & _excluded) != _excluded);
    }

    private static ulong Parse(Type enumeration, string names)
    {
        ulong flags = 0;
        foreach (var name in names.Split(s_separators, StringSplitOptions.RemoveEmptyEntries))
            flags |= ToNumber(Enum.Parse(enumeration, name, ignoreCase: true));
        return flags;
    }

    private static ulong ToNumber(object value) =>
        Enum.GetUnderlyingType(value.GetType()) == typeof(ulong) ? (ulong)value : unchecked((ulong)Convert.ToInt64(value, CultureInfo.InvariantCulture));
}
