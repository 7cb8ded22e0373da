/*
 * Lays out the popup for fetching content: a quay scene behind and a sheet over its lower part.
 * The sheet holds two panels on the same ground, a question with its button and a progress view.
 * Design hands the panels, texts and button to the popup, which fills them in. The crate, its
 * shade and the bar go to a CrateLook, which moves them whenever the popup reports progress.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>What is fetched comes by ship.</summary>
public sealed class ContentLoaderPopupDesign : PopupDesign<ContentLoaderPopup>
{
    private const float SheetTop = 1500;

    protected override ContentLoaderPopup Design(UiNode canvas)
    {
        var popup = new ContentLoaderPopup { SortOnTopDepth = true };
        // Made ahead of the tree because two places need it: the progress panel shows it and
        // CrateLook sets its share.
        var bar = Bar(0, color: Colors.Mere, height: 56);
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Scene") { new FadeEntrance(), new UiHitArea(), QuayStage.Create(out var crate, out var shade) }.Fill());
        var question = new UiNode("Question")
        {
            new UiColumn { Padding = new Padding(44, 56, 44, 60), Spacing = 40 },
            Text("", Lettering.Display with { Size = 84 }, wrap: true).Out(out UiText message),
            Localized(Button("", large: true), "ContentLoaderPopup.Continue").Does(popup.OnContinueClicked).Out(out UiButton goOn),
        }.Fill();
        // Starts hidden, since it fills the same space as the question.
        var progress = new UiNode("Progress")
        {
            new UiColumn { Padding = new Padding(44, 56, 44, 60), Spacing = 36 },
            Row(20,
                Text("", Lettering.Display with { Size = 112 }).Grow().Out(out UiText percentage),
                Text("", Lettering.Heading with { Size = 52 }, Colors.Ash, At.LowerRight).Out(out UiText size)).Size(0, 130),
            bar,
        }.Fill().Hidden();
        canvas.Add(new UiNode("Sheet")
        {
            SheetGround(),
            new SheetEntrance(),
            new Standing { Docked = true, Whole = true },
            question,
            progress,
        }.Fill(0, SheetTop, 0, 0));
        (popup.NewContentPanel, popup.MessageText, popup.ContinueButton) = (question, message, goOn);
        (popup.DownloadPanel, popup.SizeText, popup.PercentageText) = (progress, size, percentage);
        // CrateLook subscribes to the popup when enabled, so its properties are set before the
        // node joins the canvas.
        canvas.Add(new UiNode("Crane") { new CrateLook { Popup = popup, Crate = crate, Shade = shade, Bar = bar.Get<Bar>()! } });
        return popup;
    }

    protected override void Preview(ContentLoaderPopup popup) =>
        popup.MessageText.Text = Korvane.Sdk.UX.Globalization.Localization.Instance.GetText("ContentLoader.NewContentAvailable.MessageWithMB", 48);
}
