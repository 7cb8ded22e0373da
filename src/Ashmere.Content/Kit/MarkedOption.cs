namespace Ashmere.Content;

/// <summary>Colours that entry of a dropdown that is chosen, or that the arrows have led to.</summary>
internal sealed class MarkedOption : SceneComponent
{
    private UiText? _label;

    public UiDropdown? Dropdown { get; set; }

    protected override void OnStart() => _label = Owner.GetBelow<UiText>();

    protected override void OnLateFrame()
    {
        if (Dropdown is { IsOpen: true } list)
            Get<DropdownItemHelper>()!.Background!.Color = list.Options[list.Marked] == _label?.Text ? Colors.Sand : Colors.White.WithAlpha(0);
    }
}
