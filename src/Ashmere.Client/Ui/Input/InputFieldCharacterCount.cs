/*
 * Sets the limit of the InputField on its own object and rewrites the counter at each change of
 * the text; Init must run first, as it registers the listener and stores the limit shown.
 */
namespace Ashmere.UX.UserInput;

/// <summary>Limits a text, and tells how much of the room is used.</summary>
public sealed class InputFieldCharacterCount : SceneComponent
{
    private int _lengthLimit;

    public UiText LetterCountText { get; set; } = null!;

    public void Init(int limit)
    {
        _lengthLimit = limit;
        var field = Get<InputField>()!;
        // Removed before it is added, so a repeated Init leaves one registration.
        field.Changed.Unlisten(UpdateNameLatterCount);
        field.Changed.Listen(UpdateNameLatterCount);
        field.Limit = limit;
        field.Caret = 0;
        UpdateNameLatterCount(field.Text);
    }

    /// <summary>
    /// Length counts UTF-16 units, so a surrogate pair counts as two.
    /// </summary>
    public void UpdateNameLatterCount(string text) =>
        LetterCountText.Text = Localization.Instance.GetText("PlayerSettings.PlayerNameLetterCount", text.Length, _lengthLimit);
}
