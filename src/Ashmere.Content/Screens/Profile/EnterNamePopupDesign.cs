namespace Ashmere.Content.Screens;

using Ashmere.UX.UserInput;
using static Ashmere.Content.Kit;

/// <summary>The name stands on a boat as it is typed.</summary>
public sealed class EnterNamePopupDesign : PopupDesign<EnterNamePopup>
{
    protected override EnterNamePopup Design(UiNode canvas)
    {
        var input = CountedInput("", Lettering.Heading with { Size = 60 }).Size(0, 130);
        var page = new UiNode("Page")
        {
            new UiHitArea(),
            ViewModel(out PlayerProfileViewModel vm).Out(out var controller),
            BoatStage.Create(),
            // Stays on the boat when the page is docked, and grows with it in a taller window.
            new UiNode("Hull")
            {
                new UiNode("Side")
                {
                    // Right up to the brush, however long it is.
                    Shrinking(Text("", Lettering.Display with { Size = 92 }, Colors.Bone, At.Right), 20).Size(580, 100).Anchor(At.Top, At.Right, 184, -944)
                        .Named("PaintedName").BindValue(() => vm.PaintedName).Out(out UiText painted),
                }.Size(1, Canvas.ReferenceSize.Y).Out(out var side),
                new ScaleToFit { ScaleTarget = side.Rect() },
            }.Fill().Beyond(),
            Localized(
                Text("", Lettering.Display with { Size = 114, LineHeight = 0.98f }, align: At.UpperLeft, wrap: true).Size(760, 250).Anchor(At.UpperLeft, 44, -70),
                "EnterNamePopup.Title"),
            Sheet(24,
                input,
                Text("", Lettering.Body, Color.Hex("#A33513"), At.Middle, wrap: true).BindValue(() => vm.Problem).BindActive(() => vm.HasNameVerificationFailed),
                new UiNode("Waiting") { new UiRow { Align = At.Middle }, Waiting() }.Size(0, 128).BindActive(() => vm.IsNameVerificationOngoing),
                Localized(Button("", large: true).Named("ConfirmButton"), "EnterNamePopup.Confirm").BindClick("OnConfirmNameClicked")
                    .BindInteractable(() => vm.CanConfirm).BindActive(() => vm.IsNameVerificationOngoing, negate: true),
                Button("", ButtonKind.Third).Named("DefaultButton").BindText("EnterNamePopup.UseDefault", () => vm.Unnamed)
                    .BindClick("OnContinueWithDefaultNameClicked").BindActive(() => vm.HasNameVerificationFailed),
                Localized(Button("", ButtonKind.Third).Named("CancelButton").With(new PressedBy { Keys = [Key.Escape] }), "EnterNamePopup.Cancel")
                    .BindClick("OnCancelClicked").BindActive(() => vm.CanCancelNameChange)),
        }.Fill();
        // What players write is no markup.
        painted.Tags = false;
        canvas.Add(page);
        var name = input.Add(new InputNameController { PlayerNameInputField = input.Get<InputField>()! });
        return new EnterNamePopup { SortOnTopDepth = true, Content = controller, NameInput = name };
    }

    protected override void Preview(EnterNamePopup popup)
    {
        if (PreviewGame.Current.PlayerInfo is { } infos)
            popup.Init(infos);
    }
}
