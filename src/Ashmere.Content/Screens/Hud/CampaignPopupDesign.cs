namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class CampaignPopupDesign : PopupDesign<CampaignPopup>
{
    protected override CampaignPopup Design(UiNode canvas)
    {
        var popup = new CampaignPopup();
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Campaign")
        {
            ViewModel(out CampaignPopupViewModel vm).Out(out var controller),
            Dialog(Icon(Icons.News, 130, Colors.Lantern), out var title, out var message,
                new UiNode("Picture") { new UiImage { Corners = 28, TakesInput = false, Covers = true } }.Size(0, 360).Hidden()
                    .BindActive(() => vm.HasBackground).BindIcon(() => vm.Background),
                Localized(Button(""), "CampaignPopup.Open").Does(popup.OnOkClicked),
                Localized(Button("", ButtonKind.Third), "CampaignPopup.Cancel").Does(popup.OnCancelClicked)),
        }.Fill());
        Localized(title.Owner, "CampaignPopup.Title");
        Localized(message.Owner, "CampaignPopup.Message");
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(CampaignPopup popup) => popup.Init(PreviewGame.Current.Pipeline);
}
