using System.Text.RegularExpressions;
using Korvane.Engine;

/// <summary>Keeps tags out of what players type: the sign that would complete one empties the field.</summary>
public sealed partial class InputFieldHTMLRemover : SceneComponent
{
    public TextInput? InputField { get; set; }

    public char RemoveHTML(string input, int charIndex, char addedChar)
    {
        if (!Tag().IsMatch(input + addedChar))
            return addedChar;
        InputField!.Text = "";
        return '\0';
    }

    protected override void OnEnable()
    {
        if (InputField != null)
            InputField.Validation = RemoveHTML;
    }

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();
}
