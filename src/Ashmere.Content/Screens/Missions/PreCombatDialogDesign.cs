/*
 * Builds the dialog shown before a fight from a title, a message and a start button, stacked on a
 * sheet inside a shelf. The dialog receives only the button and the shelf, caught while building.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class PreCombatDialogDesign : PopupDesign<PreCombatDialog>
{
    protected override PreCombatDialog Design(UiNode canvas)
    {
        var sheet = Sheet(24,
            Localized(Text("", Lettering.Title), "PreCombatDialog.Title"),
            Localized(Text("", Lettering.Body, Colors.Ash, wrap: true), "PreCombatDialog.Message"),
            Localized(Button("", large: true), "PreCombatDialog.Button.Start").Out(out UiButton start));
        canvas.Add(Shelf(sheet).Out(out ShelfBehaviour shelf));
        return new PreCombatDialog { StartButton = start, Shelf = shelf };
    }
}
