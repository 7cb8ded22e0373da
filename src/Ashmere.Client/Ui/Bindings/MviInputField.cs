namespace Ashmere.UX;

/// <summary>The text, once the player has finished it.</summary>
public sealed class MviInputField : ActionBinding
{
    protected override void Listen()
    {
        if (Get<TextInput>() is not { } input)
            return;
        input.Ended.Clear();
        input.Ended.Listen(Send);
    }
}
