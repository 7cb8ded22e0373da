namespace Korvane.Sdk.Analytics.Model;

/// <summary>Records the text of values by key. Recording a key again replaces its text.</summary>
public interface IRecordable
{
    void RecordField(string key, string? value);

    void RecordField(string key, int value);

    void RecordField(string key, uint value);

    void RecordField(string key, short value);

    void RecordField(string key, ushort value);

    void RecordField(string key, long value);

    void RecordField(string key, ulong value);

    void RecordField(string key, float value);

    void RecordField(string key, double value);

    void RecordField(string key, bool value);

    void RecordField(string key, Guid value);
}
