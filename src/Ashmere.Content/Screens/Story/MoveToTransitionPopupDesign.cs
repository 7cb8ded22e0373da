namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class MoveToTransitionPopupDesign : NoticeDesign<MoveToTransitionPopup>
{
    protected override MoveToTransitionPopup Design(UiNode canvas)
    {
        var emblem = new UiNode("Sender")
        {
            new UiNode("Known") { Icon(Icons.Rally, 130, Colors.Ember).Anchor(At.Middle) }.Fill().Out(out var known),
            new UiNode("Unknown") { Icon(Icons.Map, 130, Colors.Lantern).Anchor(At.Middle) }.Fill().Out(out var unknown),
            Picture(null).Fill(12).Out(out UiImage icon),
        }.Fill();
        var button = Fill(canvas, emblem);
        var dialog = button.Owner.Parent!;
        var place = dialog.Find("Title")!.Get<UiText>()!;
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
