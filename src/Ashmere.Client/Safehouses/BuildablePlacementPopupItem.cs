namespace Ashmere.UX.Popup;

/// <summary>What is said while something of that type looks for its place.</summary>
[Copied]
public sealed class BuildablePlacementPopupItem
{
    public ItemType PopupItemType { get; set; }
    public string titleLocalization { get; set; } = "";

    /// <summary>Another one of its kind stands too near.</summary>
    public string warningLocalization { get; set; } = "";

    public string HintTextId { get; set; } = "";

    /// <summary>On the button that does it.</summary>
    public string ButtonTextId { get; set; } = "";
}
