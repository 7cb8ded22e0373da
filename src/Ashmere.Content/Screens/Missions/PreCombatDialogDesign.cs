using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class PreCombatDialogDesign : PopupDesign<PreCombatDialog>
{
    protected override PreCombatDialog Design(UiNode canvas)
    {
        UiNode sheet = Sheet(24,
            Localized(Text("", Lettering.Title), "PreCombatDialog.Title"),
            Localized(Text("", Lettering.Body, Colors.Ash, wrap: true), "PreCombatDialog.Message"),
            Localized(Button("", large: true), "PreCombatDialog.Button.Start").Out(out UiButton start));
        canvas.Add(Shelf(sheet, out ShelfBehaviour shelf));
        return new PreCombatDialog { StartButton = start, Shelf = shelf };
    }
}
