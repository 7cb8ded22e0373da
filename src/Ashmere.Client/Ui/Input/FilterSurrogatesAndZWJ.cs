namespace Ashmere.UX.UserInput;

/// <summary>Keeps out what the game's fonts can't draw, such as emoji.</summary>
public sealed class FilterSurrogatesAndZWJ : SceneComponent
{
    private const char ZeroWidthJoiner = '\u200D';

    private InputField _inputField = null!;

    public bool CheckFontSupport { get; set; } = true;

    /// <summary>Answers the character to insert, or '\0'.</summary>
    public char Validation(string input, int charIndex, char addedChar) =>
        addedChar == ZeroWidthJoiner || char.IsSurrogate(addedChar) || (CheckFontSupport && _inputField.TextComponent?.Font?.Has(addedChar) == false)
            ? '\0'
            : addedChar;

    protected override void OnCreate()
    {
        _inputField = Get<InputField>()!;
        _inputField.Validation += Validation;
    }

    protected override void OnDestroy() => _inputField.Validation -= Validation;
}
