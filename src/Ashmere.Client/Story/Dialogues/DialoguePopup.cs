namespace Ashmere.UX.Popup;

/// <summary>What lies over the stage of a dialogue.</summary>
public sealed class DialoguePopup : PopupBase
{
    private Func<bool>? _skipAction;

    public DialogueMessageBox MessageBox { get; set; } = null!;

    /// <summary>Covers the stage between its scenes.</summary>
    public UiShape Fade { get; set; } = null!;

    public UiButton Skip { get; set; } = null!;

    /// <param name="skipAction">Whether the dialogue ends now.</param>
    public void Initialize(Func<bool> skipAction)
    {
        _skipAction = skipAction;
        MessageBox.Initialize();
        // Who skipped the last one may have done so while the stage was covered.
        Fade.Color = Fade.Color.WithAlpha(0);
        Skip.Clicked.Clear();
        Skip.Clicked.Listen(OnSkip);
        Skip.Owner.Active = true;
    }

    private void OnSkip()
    {
        if (_skipAction?.Invoke() != true)
            return;
        MessageBox.Owner.Active = false;
        Skip.Owner.Active = false;
    }
}
