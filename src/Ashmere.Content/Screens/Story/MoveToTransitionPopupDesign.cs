using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class MoveToTransitionPopupDesign : NoticeDesign<MoveToTransitionPopup>
{
    protected override MoveToTransitionPopup Design(UiNode canvas)
    {
        UiNode emblem = new UiNode("Sender")
        {
            new UiNode("Known") { Icon(Icons.Rally, 130, Colors.Ember).Anchor(At.Middle) }.Fill().Out(out UiNode known),
            new UiNode("Unknown") { Icon(Icons.Map, 130, Colors.Lantern).Anchor(At.Middle) }.Fill().Out(out UiNode unknown),
            Picture(null).Fill(12).Out(out UiImage icon),
        }.Fill();
        UiButton button = Fill(canvas, emblem);
        SceneObject dialog = button.Owner.Parent!;
        UiText place = dialog.Find("Title")!.Get<UiText>()!;
        // The place's name stands where others have a title.
        place.Get<Korvane.Sdk.UX.Globalization.UITextLocalizer>()!.Destroy();
        known.Add(Text("", Lettering.Label, Colors.Bone, At.Middle).Bottom(40, 8).Out(out UiText sender));
        return new MoveToTransitionPopup
        {
            ContinueButton = button, MoveToPlaceName = place, KnownSender = known, UnknownSender = unknown, SenderIcon = icon, FlareUserName = sender,
        };
    }

    protected override void Preview(MoveToTransitionPopup popup) => popup.Initialize("The canals", null, null);
}
