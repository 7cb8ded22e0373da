/*
 * Takes a field through any of its overloads and drops it, so that code which records itself can
 * run with no store behind it. Nothing is kept, so a repeated key or a null value has no effect.
 */
namespace Ashmere.Test;

using Korvane.Sdk.Analytics.Model;

public sealed class MockRecordable : IRecordable
{
    public void RecordField(string key, string? value)
    {
    }

    public void RecordField(string key, int value)
    {
    }

    public void RecordField(string key, uint value)
    {
    }

    public void RecordField(string key, short value)
    {
    }

    public void RecordField(string key, ushort value)
    {
    }

    public void RecordField(string key, long value)
    {
    }

    public void RecordField(string key, ulong value)
    {
    }

    public void RecordField(string key, float value)
    {
    }

    public void RecordField(string key, double value)
    {
    }

    public void RecordField(string key, bool value)
    {
    }

    public void RecordField(string key, Guid value)
    {
    }
}
