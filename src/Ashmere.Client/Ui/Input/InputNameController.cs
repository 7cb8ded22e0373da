namespace Ashmere.UX.UserInput;

/// <summary>Edits the player's name. Who owns it reads the name and saves it.</summary>
public sealed class InputNameController : SceneComponent
{
    private const int MinLength = 3;

    private string _oldName = "";
    private Action? _callbackOnSubmitted;
    private Action? _callbackOnCancelled;
    private bool _saveOnSubmit;
    private bool _saveOnNotCanceled;

    public InputField PlayerNameInputField { get; set; } = null!;

    /// <summary>With one, the name can be changed only after a tap on it.</summary>
    public SceneObject? NameEditButton { get; set; }

    public string Name => PlayerNameInputField.Text;

    public void Init(bool saveOnSubmit, bool saveOnNotCanceled, Action? callbackOnSubmitted, Action? callbackOnCancelled)
    {
        (_saveOnSubmit, _saveOnNotCanceled) = (saveOnSubmit, saveOnNotCanceled);
        (_callbackOnSubmitted, _callbackOnCancelled) = (callbackOnSubmitted, callbackOnCancelled);
        PlayerNameInputField.Owner.Get<InputFieldCharacterCount>()!.Init(Ged.Instance.GetConfig<int>("PlayerSettings.NameLengthLimit"));
        if (NameEditButton != null)
            SetInteractable(false);
    }

    public void SetName(string name) => PlayerNameInputField.Text = _oldName = name;

    /// <summary>Nobody mends the name that the game has thought of.</summary>
    public void Select() => PlayerNameInputField.FocusAll();

    public void SetInteractable(bool interactable) => PlayerNameInputField.Interactable = interactable;

    public void ShowEditButton(bool show) => NameEditButton?.Active = show;

    public void OnEditNameClick()
    {
        SetInteractable(true);
        Select();
        ShowEditButton(false);
    }

    /// <summary>The editing ended, in whatever way.</summary>
    public void OnSubmit()
    {
        ShowEditButton(true);
        if (PlayerNameInputField.wasSubmitted)
        {
            if (NameEditButton != null)
                SetInteractable(false);
            if (_saveOnSubmit)
                ValidateName();
            _callbackOnSubmitted?.Invoke();
            return;
        }

        if (PlayerNameInputField.WasCancelled)
            PlayerNameInputField.Text = _oldName;
        else if (_saveOnNotCanceled)
            ValidateName();
        _callbackOnCancelled?.Invoke();
    }

    /// <summary>False when the name is too short, and the player is told so.</summary>
    public bool ValidateName()
    {
        if (Name.Length >= MinLength)
            return true;
        Tooltip.Explain(PlayerNameInputField, Localization.Instance.GetText("PlayerProfile.NameMinLength", MinLength));
        return false;
    }
}
