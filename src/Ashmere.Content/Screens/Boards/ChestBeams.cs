/*
 * Lights the row and the column of a chest on a board of five by five squares. Setting Index
 * starts the growth again from the chest's own square, OnFrame advances it up to its goal, and
 * Apply works out both beams afresh from the current length.
 */
namespace Ashmere.Content.Screens;

/// <summary>Two beams that grow from a chest over its row and its column.</summary>
public sealed class ChestBeams : SceneComponent
{
    private const float Seconds = 0.16f, Gap = BoardStone.Gap, StepX = BoardStone.StepX, StepY = BoardStone.StepY;

    private readonly Move _length = new();
    private int _index = -1;

    public UiRect Column { get; set; } = null!;
    public UiRect Row { get; set; } = null!;

    /// <summary>Where the chest stands, row by row from the upper left; below 0 for none.</summary>
    public int Index
    {
        get => _index;
        set
        {
            _index = value;
            _length.Jump(0);
            if (value >= 0)
                _length.To(1, Seconds, Motion.OutCubic);
            // OnFrame does nothing once the length is at its goal, so hiding the beams for a
            // negative index has to happen here.
            Apply();
        }
    }

    protected override void OnFrame()
    {
        if (_length.Value == _length.Goal)
            return;
        _length.Advance(World.Clock.UnscaledDelta);
        Apply();
    }

    private void Apply()
    {
        Column.Owner.Active = Row.Owner.Active = _index >= 0;
        if (_index < 0)
            return;
        // Index 13 is column 3 in row 2, so x is 618 and y is 416. At length 0 both beams cover
        // just that square; at 1 the column runs from 0 to 1028 and the row from 0 to 1018.
        float x = _index % 5 * StepX, y = _index / 5 * StepY;
        Place(Column, x, x + BoardStone.Width, Grow(y, 0), Grow(y + BoardStone.Height, 5 * StepY - Gap));
        Place(Row, Grow(x, 0), Grow(x + BoardStone.Width, 5 * StepX - Gap), y, y + BoardStone.Height);

        float Grow(float from, float to) => float.Lerp(from, to, _length.Value);
    }

    private static void Place(UiRect beam, float left, float right, float top, float bottom)
    {
        beam.AnchorMin = beam.AnchorMax = beam.Pivot = At.UpperLeft;
        // Top counts downwards but the anchored position upwards, hence the reversed sign. The
        // beam stands out by one gap on every side.
        beam.AnchoredPosition = new(left - Gap, Gap - top);
        beam.SizeDelta = new(right - left + 2 * Gap, bottom - top + 2 * Gap);
    }
}
