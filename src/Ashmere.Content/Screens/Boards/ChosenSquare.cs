namespace Ashmere.Content.Screens;

/// <summary>Puts a ring round one square of the board.</summary>
public sealed class ChosenSquare : SceneComponent
{
    public UiRect Ring { get; set; } = null!;

    /// <summary>Row by row from the upper left; below 0 for none.</summary>
    public int Index
    {
        set
        {
            Ring.Owner.Active = value >= 0;
            Ring.AnchoredPosition = new(25 + value % 5 * BoardStone.StepX, -378 - value / 5 * BoardStone.StepY);
        }
    }
}
