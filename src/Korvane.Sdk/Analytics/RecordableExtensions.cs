namespace Korvane.Sdk.Analytics.Model;

using System.Numerics;

public static class RecordableExtensions
{
    /// <summary>Records the new value if it differs from the old one, and tells whether it does.</summary>
    public static bool RecordChange<T>(this IRecordable recordable, string key, T? oldValue, T newValue)
    {
        if (newValue is null)
            throw new ArgumentNullException(nameof(newValue));
        if (EqualityComparer<T>.Default.Equals(newValue, oldValue))
            return false;

        recordable.RecordField(key, Recordable.ToText(newValue));
        return true;
    }

    /// <summary>Records by how much the value changed, if it did, and tells whether it did.</summary>
    public static bool RecordDelta<T>(this IRecordable recordable, string key, T oldValue, T newValue)
        where T : struct, INumber<T>
    {
        if (newValue == oldValue)
            return false;

        recordable.RecordField(KeyHelpers.GetDeltaKey(key), Recordable.ToText(newValue - oldValue));
        return true;
    }
}
