/*
 * Lays out the questions that come before the request for the location. Design builds two
 * configurations on one canvas; Ask gives each a holder with two dialogs, and Question builds a
 * dialog and collects its parts. Info and button labels start out empty, and the popup gets
 * references to them.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using static Ashmere.Content.Kit;

public sealed class LocationPermissionHeadsUpPopupDesign : PopupDesign<LocationPermissionHeadsUpPopup>
{
    /// <summary>How much higher the second question stands: an impatient second tap must not choose there what nobody has read.</summary>
    private const float Raised = 240;

    protected override LocationPermissionHeadsUpPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        // Ask is called twice for two separate sets, so the canvas holds four dialogs in two
        // holders, not one pair that is shared.
        return new LocationPermissionHeadsUpPopup { Configurations = [Ask(canvas), Ask(canvas)] };
    }

    protected override void Preview(LocationPermissionHeadsUpPopup popup) => popup.Initialize(0);

    private static PermissionAskingObjects Ask(UiNode canvas)
    {
        var holder = new UiNode("Asking").Fill();
        canvas.Add(holder);
        // The second question is made later and stands 240 higher in the same holder.
        return new PermissionAskingObjects { MainHolder = holder, First = Question(holder), Second = Question(holder, Raised) };
    }

    private static PermissionAskingObjects.Question Question(UiNode holder, float height = 0)
    {
        var face = Picture(CardArt.Face("Sereth"), new Corners(105, 24)).Fill(10);
        var note = Localized(Text("", Lettering.Small, Colors.Ash, At.Middle, wrap: true), "FTUE.LocationPrompt.NoMap");
        // Out is called twice on each button: the variable's type decides whether it yields the
        // button or its label.
        var dialog = Dialog(face, out var title, out var info, note,
            Button("", large: true).Out(out UiButton yes).Out(out UiText yesLabel),
            Button("", ButtonKind.Third).Out(out UiButton no).Out(out UiText noLabel));
        // What the hero asks is all that there is to read.
        title.Owner.Active = false;
        (info.FontSize, info.Color) = (42, Colors.Ink);
        holder.Add(dialog.Anchor(At.Middle, 0, height));
        return new PermissionAskingObjects.Question { Holder = dialog, Info = info, MapNote = note, Yes = yes, YesLabel = yesLabel, No = no, NoLabel = noLabel };
    }
}
