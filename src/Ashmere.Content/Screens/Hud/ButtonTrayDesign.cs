namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using static Ashmere.Content.Kit;

public sealed class ButtonTrayDesign : PopupDesign<ButtonTray>
{
    private const int Active = 3;

    protected override UISoundType Sound => UISoundType.None;

    protected override ButtonTray Design(UiNode canvas)
    {
        (VectorIcon, string)[] places =
        [
            (Icons.Backpack, "Inventory"), (Icons.Board, "Events"), (Icons.Map, "Map"), (Icons.Cards, "Collection"), (Icons.Shop, "Shop"),
        ];
        var tray = BottomNavigation(Active, places);
        canvas.Add(tray);
        UiButton[] buttons = [.. places.Select(place => Localized(tray.Find(place.Item2)!, "ButtonTray." + place.Item2).Get<UiButton>()!)];
        return new ButtonTray { Inventory = buttons[0], Events = buttons[1], Map = buttons[2], Collection = buttons[3], Shop = buttons[4], Additive = true };
    }
}
