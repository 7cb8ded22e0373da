using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

/// <summary>A button for each fight that the game data has under a number.</summary>
public sealed class HumanEnemiesPlaytestPopupDesign : PopupDesign<HumanEnemiesPlaytestPopup>
{
    private const int c_fights = 8, c_inRow = 4;

    protected override HumanEnemiesPlaytestPopup Design(UiNode canvas)
    {
        var popup = new HumanEnemiesPlaytestPopup();
        canvas.Add(Dimmer());
        canvas.Add(Sheet(24,
            Row(16, Text("Prepared raiders", Lettering.Title).Grow(), IconButton(Icons.Close).Does(popup.OnCloseClick).Named("CloseButton")),
            Column(16, [.. Enumerable.Range(1, c_fights).Chunk(c_inRow).Select(numbers => Row(16, [.. numbers.Select(Fight)]))])));
        return popup;

        UiNode Fight(int number)
        {
            UiNode button = SmallButton($"{number}", ButtonKind.Third).Named($"Fight{number}").Grow();
            button.Get<UiButton>()!.Clicked.Listen(() => popup.OnFightClick(number));
            return button;
        }
    }
}
