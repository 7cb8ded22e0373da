namespace Ashmere.UX.Popup;

/// <summary>An account holds one game, and here are two. The player looks at one before he decides.</summary>
public sealed class SaveFoundPopup : PopupBase
{
    private Action<bool>? _onRestore;
    private string _previousName = "", _currentName = "";

    /// <summary>True for the account's game, null while neither is chosen.</summary>
    public event Action<bool?>? Chosen;

    public UiText PreviousName { get; set; } = null!;

    public UiText CurrentName { get; set; } = null!;

    /// <summary>Shows while neither is chosen.</summary>
    public SceneObject Choices { get; set; } = null!;

    public SceneObject ConfirmGroup { get; set; } = null!;

    public UiText ConfirmText { get; set; } = null!;

    [NotCopied]
    public bool? IsPreviousChosen { get; private set; }

    public void Initialize(PlayerInfoDiscovery? previousInfo, PlayerInfoDiscovery? currentInfo, Action<bool> onRestore)
    {
        (_previousName, _currentName, _onRestore) = (previousInfo?.PlayerName ?? "", currentInfo?.PlayerName ?? "", onRestore);
        (PreviousName.Text, CurrentName.Text) = (_previousName, _currentName);
        Choose(null);
    }

    public void OnPreviousClicked() => Choose(true);

    public void OnCurrentClicked() => Choose(false);

    public void OnBackClicked() => Choose(null);

    public void OnConfirmClicked()
    {
        if (IsPreviousChosen is not { } restores)
            return;
        PopupManager.Instance.Close(this);
        _onRestore?.Invoke(restores);
    }

    private void Choose(bool? previous)
    {
        IsPreviousChosen = previous;
        Choices.Active = previous == null;
        ConfirmGroup.Active = previous != null;
        ConfirmText.Text = Localization.Instance.GetText("SaveFoundPopup.Keep", previous == true ? _previousName : _currentName);
        Chosen?.Invoke(previous);
    }
}
