namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class QuestBoardSeasonsIntroPopupDesign : PopupDesign<QuestBoardSeasonsIntroPopup>
{
    protected override QuestBoardSeasonsIntroPopup Design(UiNode canvas)
    {
        var popup = new QuestBoardSeasonsIntroPopup();
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Content") { ViewModel(out QuestBoardSeasonsIntroPopup.QuestBoardSeasonsIntroPopupViewModel vm).Out(out var controller), new UiNode("Dialog")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(120, 28), Shadow = LargeShadow },
            new UiColumn { Padding = new Padding(70, 170, 70, 56), Spacing = 26 },
            new SizeFitter { Height = true },
            new DialogEntrance(),
            Emblem(Icon(Icons.Board, 130, Colors.Lantern).Anchor(At.Middle)),
            Text("", Lettering.Title with { Size = 64 }, align: At.Middle, wrap: true).BindValue(() => vm.TextLineOne),
            Line().BindValue(() => vm.TextLineTwo),
            Line().BindValue(() => vm.TextLineThree),
            Aside().BindValue(() => vm.TextLineFour),
            Aside().BindValue(() => vm.TextLineFive),
            Localized(Button(""), "Popup.Button.Close").BindClick("Close").Named("Close"),
        }.Size(900, 0).Anchor(At.Middle) }.Fill());
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(QuestBoardSeasonsIntroPopup popup) => popup.Init(PreviewGame.Current.Pipeline);

    /// <summary>What is new this season, for those who know the rest.</summary>
    private static UiNode Aside() => Text("", Lettering.Body, Colors.Ash, At.Middle, wrap: true);

    private static UiNode Line() => Text("", Lettering.Subheading, align: At.Middle, wrap: true);
}
