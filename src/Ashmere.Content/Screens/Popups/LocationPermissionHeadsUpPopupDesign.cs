using Ashmere.Content.Portraits;
using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class LocationPermissionHeadsUpPopupDesign : PopupDesign<LocationPermissionHeadsUpPopup>
{
    protected override LocationPermissionHeadsUpPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        return new LocationPermissionHeadsUpPopup { Configurations = [Ask(canvas), Ask(canvas)] };
    }

    protected override void Preview(LocationPermissionHeadsUpPopup popup) => popup.Initialize(0);

    private static PermissionAskingObjects Ask(UiNode canvas)
    {
        var holder = new UiNode("Asking").Fill();
        canvas.Add(holder);
        return new PermissionAskingObjects { MainHolder = holder, First = Question(holder), Second = Question(holder) };
    }

    private static PermissionAskingObjects.Question Question(UiNode holder)
    {
        var face = Picture(CardArt.Face("Sereth"), new Corners(105, 24)).Fill(10);
        var (yes, no) = (Button("", large: true), Button("", ButtonKind.Third));
        var dialog = Dialog(face, "", "", yes, no);
        dialog.Find("Title")!.Active = false;
        dialog.Add(new Entrance());
        holder.Add(dialog);
        return new PermissionAskingObjects.Question
        {
            Holder = dialog,
            Info = dialog.Find("Message")!.Get<UiText>()!,
            Yes = yes.Get<UiButton>()!,
            YesLabel = yes.Find("Label")!.Get<UiText>()!,
            No = no.Get<UiButton>()!,
            NoLabel = no.Find("Label")!.Get<UiText>()!,
        };
    }
}
