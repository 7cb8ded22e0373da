namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

/// <summary>Each game is a door with its player's name.</summary>
public sealed class SaveFoundPopupDesign : PopupDesign<SaveFoundPopup>
{
    private const float SheetTop = 1660;

    protected override SaveFoundPopup Design(UiNode canvas)
    {
        var popup = new SaveFoundPopup { SortOnTopDepth = true };
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Scene")
        {
            new FadeEntrance(),
            new UiHitArea(),
            DoorsStage.Create(out var left, out var right, out var walker).Fill(),
            Shape(Colors.Ink.WithAlpha(0.86f), lower: Colors.Ink.WithAlpha(0)).Top(480),
            Localized(Text("", Lettering.Display with { Size = 84, LineHeight = 1.04f }, Colors.Bone, At.UpperLeft, wrap: true).Top(300, 48, 44), "SaveFound.MessageAndroid"),
            Plate(62).Does(popup.OnPreviousClicked).Out(out UiText previous),
            Plate(604).Does(popup.OnCurrentClicked).Out(out UiText current),
        }.Fill());
        var choices = Answers(
            Button("", ButtonKind.Second, large: true).Grow().Does(popup.OnPreviousClicked).Out(out UiText previousButton),
            Button("", ButtonKind.Second, large: true).Grow().Does(popup.OnCurrentClicked).Out(out UiText currentButton));
        var confirm = Answers(
            Localized(Button("", ButtonKind.Third, large: true), "SaveFoundPopup.Back").Grow(0.62f).Does(popup.OnBackClicked),
            Button("", large: true).Grow().Does(popup.OnConfirmClicked).Out(out UiText keep)).Hidden();
        canvas.Add(new UiNode("Sheet")
        {
            SheetGround(),
            new SheetEntrance(),
            new Standing { Docked = true, Whole = true },
            choices,
            confirm,
        }.Fill(0, SheetTop, 0, 0));
        (popup.PreviousName, popup.CurrentName, popup.Choices, popup.ConfirmGroup, popup.ConfirmText) = (previous, current, choices, confirm, keep);
        canvas.Add(new UiNode("Doors")
        {
            new DoorsLook { Popup = popup, Previous = left, Current = right, Walker = walker, PreviousButton = previousButton, CurrentButton = currentButton }
        });
        return popup;
    }

    protected override void Preview(SaveFoundPopup popup) =>
        popup.Initialize(new PlayerInfoDiscovery { PlayerName = "Maren" }, new PlayerInfoDiscovery { PlayerName = "Moorhen" }, static _ => { });

    private static UiNode Answers(params ReadOnlySpan<SceneObject> buttons) => Row(20, buttons).Top(132, 44, 44);

    /// <summary>The name over a door, which can be tapped like its button.</summary>
    private static UiNode Plate(float left) => new UiNode("Plate")
    {
        new UiHitArea(),
        new UiButton(),
        Shrinking(Text("", Lettering.Display with { Size = 70 }, Colors.Ink, At.Middle), 36).Top(80, 0, 16),
    }.Size(414, 860).Anchor(At.UpperLeft, left, -660);
}
