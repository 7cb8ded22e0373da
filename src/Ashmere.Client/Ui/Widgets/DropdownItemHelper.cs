using Korvane.Engine;

/// <summary>Lets a screen colour the entries of its dropdown.</summary>
public sealed class DropdownItemHelper : SceneComponent
{
    public UiGraphic? Background { get; set; }
}
