/*
 * Collects analytics fields as text under string keys until PopRecords takes them away in one
 * piece. The overloads for numbers, bool and Guid end in the generic RecordField, which gets its
 * text from ToText, while the string overload stores its value directly. A later write to a key
 * replaces the earlier one.
 */
namespace Korvane.Sdk.Analytics.Model;

using System.Globalization;

public sealed class Recordable : IRecordable
{
    private Dictionary<string, string> _fields = [];

    /// <summary>The name under which the fields are grouped.</summary>
    public string ParentName { get; set; } = "";

    public bool HasRecords => _fields.Count > 0;

    /// <summary>The text of a value as analytics events carry it.</summary>
    public static string ToText<T>(T value) =>
        value switch
        {
            null => "",
            float number => number.ToString("G7", CultureInfo.CurrentCulture),
            double number => number.ToString("G15", CultureInfo.CurrentCulture),
            _ => value.ToString() ?? "",
        };

    /// <summary>
    /// Null is stored as empty text, so the field still counts for HasRecords.
    /// </summary>
    public void RecordField(string key, string? value) => _fields[key] = value ?? "";

    /// <summary>
    /// The explicit type argument picks the generic method. Without it, this overload would be the
    /// better match and call itself without end.
    /// </summary>
    public void RecordField(string key, int value) => RecordField<int>(key, value);

    public void RecordField(string key, uint value) => RecordField<uint>(key, value);

    public void RecordField(string key, short value) => RecordField<short>(key, value);

    public void RecordField(string key, ushort value) => RecordField<ushort>(key, value);

    public void RecordField(string key, long value) => RecordField<long>(key, value);

    public void RecordField(string key, ulong value) => RecordField<ulong>(key, value);

    public void RecordField(string key, float value) => RecordField<float>(key, value);

    public void RecordField(string key, double value) => RecordField<double>(key, value);

    public void RecordField(string key, bool value) => RecordField<bool>(key, value);

    public void RecordField(string key, Guid value) => RecordField<Guid>(key, value);

    public void RecordField<T>(string key, T value) => _fields[key] = ToText(value);

    /// <summary>Copies every field of another recorder.</summary>
    public void RecordFields(IRecordable? other)
    {
        // Null or another implementation adds nothing; on a shared key the other's value wins.
        if (other is Recordable recordable)
            foreach (var (key, value) in recordable._fields)
                _fields[key] = value;
    }

    /// <summary>Hands the fields over and starts anew.</summary>
    public Dictionary<string, string> PopRecords()
    {
        var fields = _fields;
        // Clearing instead would empty the dictionary that the caller now owns.
        _fields = [];
        return fields;
    }
}
