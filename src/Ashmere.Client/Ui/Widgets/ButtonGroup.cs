using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>Tabs: the chosen button can't be pressed again.</summary>
public sealed class ButtonGroup : SceneComponent
{
    public List<UiButton> Buttons { get; set; } = [];

    public void ToggleButton(UiButton chosen) => Buttons.ForEach(button => button.Interactable = button != chosen);

    protected override void OnStart() => Buttons.ForEach(button => button.Clicked.Listen(() => ToggleButton(button)));
}
