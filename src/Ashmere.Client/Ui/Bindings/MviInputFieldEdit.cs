/*
 * Sends on each Changed event of the input; Listen clears that event first, so listening again
 * doesn't send twice.
 */
namespace Ashmere.UX;

/// <summary>The text at every stroke.</summary>
public sealed class MviInputFieldEdit : ActionBinding
{
    protected override void Listen()
    {
        if (Get<TextInput>() is not { } input)
            return;
        input.Changed.Clear();
        input.Changed.Listen(Send);
    }
}
