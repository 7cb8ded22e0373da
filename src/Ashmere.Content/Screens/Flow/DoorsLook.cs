namespace Ashmere.Content.Screens;

/// <summary>Light falls out of the chosen door.</summary>
public sealed class DoorsLook : SceneComponent
{
    public SaveFoundPopup Popup { get; set; } = null!;

    public SceneObject Previous { get; set; } = null!;

    public SceneObject Current { get; set; } = null!;

    public UiText PreviousButton { get; set; } = null!;

    public UiText CurrentButton { get; set; } = null!;

    protected override void OnEnable() => Popup.Chosen += Show;

    protected override void OnDisable() => Popup.Chosen -= Show;

    private void Show(bool? previous)
    {
        (Previous.Active, Current.Active) = (previous != true, previous != false);
        (PreviousButton.Text, CurrentButton.Text) = (Popup.PreviousName.Text, Popup.CurrentName.Text);
    }
}
