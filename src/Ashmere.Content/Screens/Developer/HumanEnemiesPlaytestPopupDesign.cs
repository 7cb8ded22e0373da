/*
 * Builds a sheet of numbered buttons, each of which passes its own number to the popup's
 * OnFightClick.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A button for each fight that the game data has under a number.</summary>
public sealed class HumanEnemiesPlaytestPopupDesign : PopupDesign<HumanEnemiesPlaytestPopup>
{
    /// <summary>
    /// Numbers start at 1 and reach the popup unchanged. Chunk cuts 1 to 8 into 1-4 and 5-8, one
    /// row each; 10 fights would give a third row with 9 and 10.
    /// </summary>
    private const int Fights = 8, InRow = 4;

    protected override HumanEnemiesPlaytestPopup Design(UiNode canvas)
    {
        var popup = new HumanEnemiesPlaytestPopup();
        canvas.Add(Shelf(Sheet(24,
            Row(16, Text("Prepared raiders", Lettering.Title).Grow(), IconButton(Icons.Close).Does(popup.OnCloseClick).Named("CloseButton")),
            Column(16, [.. Enumerable.Range(1, Fights).Chunk(InRow).Select(numbers => Row(16, [.. numbers.Select(Fight)]))]))));
        return popup;

        UiNode Fight(int number)
        {
            var button = SmallButton($"{number}", ButtonKind.Third).Named($"Fight{number}").Grow();
            button.Get<UiButton>()!.Clicked.Listen(() => popup.OnFightClick(number));
            return button;
        }
    }
}
