namespace Ashmere.Content.Screens;

using Ashmere.GuildQuest;

/// <summary>Hangs below a square of the board, or above it where there is no room. Long lists scroll.</summary>
public sealed class ContributorList : UiComponent
{
    private const float Top = 384, Step = BoardStone.StepY;
    private const int FirstAbove = 3;

    public UiRect Pointer { get; set; } = null!;
    public ScrollView Scroll { get; set; } = null!;

    /// <summary>The square, row by row from the upper left.</summary>
    public int Place
    {
        set
        {
            var isAbove = value / 5 >= FirstAbove;
            Rect.Pivot = isAbove ? At.Bottom : At.Top;
            Rect.AnchoredPosition = new(0, -Top - (isAbove ? value / 5 * Step - 18 : (value / 5 + 1) * Step + 6));
            Pointer.AnchorMin = Pointer.AnchorMax = isAbove ? At.Bottom : At.Top;
            Pointer.AnchoredPosition = new((value % 5 - 2) * BoardStone.StepX, 0);
        }
    }

    public QuestBoardAssetHolder.LeaderboardScrollConfiguration? Configuration
    {
        set
        {
            if (value == null)
                return;
            Rect.SizeDelta = Rect.SizeDelta with { Y = value.PreferredHeight };
            Scroll.Vertical = value.EnableScroll;
        }
    }
}
