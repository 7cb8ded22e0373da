/*
 * Turns a missing or blank text into an InvalidOperationException with the caller's message.
 */
namespace Ashmere.Test;

public static class AssertUtils
{
    public static void NotNullOrWhiteSpace(string? text, string message)
    {
        if (string.IsNullOrWhiteSpace(text))
            throw new InvalidOperationException(message);
    }
}
