namespace Ashmere.UX.UserInput;

/// <summary>Knows whether the player confirmed what he typed, rather than just leaving it.</summary>
public sealed class InputField : TextInput
{
    /// <summary>The last editing ended with the keyboard's Done.</summary>
    [NotCopied]
    public bool wasSubmitted { get; set; }

    public UiText? TextComponent => Label;

    protected override void OnLateFrame()
    {
        if (Keyboard is { } status)
            wasSubmitted = status == KeyboardStatus.Done;
        base.OnLateFrame();
    }
}
