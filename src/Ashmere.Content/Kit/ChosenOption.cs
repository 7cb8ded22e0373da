namespace Ashmere.Content;

/// <summary>Colours that entry of a dropdown that is chosen.</summary>
internal sealed class ChosenOption : SceneComponent
{
    public UiDropdown? Dropdown { get; set; }

    protected override void OnStart()
    {
        if (Dropdown is { Label: { } chosen } && Owner.GetBelow<UiText>()?.Text == chosen.Text)
            Get<DropdownItemHelper>()!.Background!.Color = Colors.Sand;
    }
}
