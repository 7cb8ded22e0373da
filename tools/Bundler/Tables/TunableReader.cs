namespace Bundler.Tables;

/// <summary>
/// Code asks for a tunable as text, whole number, yes or no, or fraction. Designers write it once, and the row gets every
/// form that the value has.
/// </summary>
internal static class TunableReader
{
    public static void Fill(RecordType type, object row, string text)
    {
        foreach (var member in type.Members.Where(member => member.Name.EndsWith("Value")))
            if (TryRead(member.Type, text, out var value))
                member.Set(row, value);
    }

    public static bool TryRead(Type type, string text, out object? value)
    {
        try
        {
            value = ValueReader.Read(type, text);
            return true;
        }
        catch (FormatException)
        {
            value = null;
            return false;
        }
    }
}
