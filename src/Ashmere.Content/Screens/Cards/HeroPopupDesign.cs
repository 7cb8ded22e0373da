/*
 * Builds a bare popup: a dimmer and a sheet whose single button closes it through popup.Close.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class HeroPopupDesign : PopupDesign<HeroPopup>
{
    protected override HeroPopup Design(UiNode canvas)
    {
        var popup = new HeroPopup();
        canvas.Add(Dimmer());
        canvas.Add(Sheet(24, Localized(Button(""), "Popup.Button.Close").Does(popup.Close).Named("TestButton")));
        return popup;
    }
}
