namespace Ashmere.UX;

/// <summary>Tabs: the chosen button can't be pressed again.</summary>
public sealed class ButtonGroup : SceneComponent
{
    public List<UiButton> Buttons { get; set; } = [];

    /// <summary>Off where a tap may lead nowhere: then only its owner says which one is chosen.</summary>
    public bool ChoosesByTap { get; set; } = true;

    public void ToggleButton(UiButton chosen) => Buttons.ForEach(button => button.Interactable = button != chosen);

    protected override void OnStart()
    {
        if (ChoosesByTap)
            Buttons.ForEach(button => button.Clicked.Listen(() => ToggleButton(button)));
    }
}
