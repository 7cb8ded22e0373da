/*
 * Moves the right anchors of two rects, one for the share and one for share plus gain. Setting
 * either value starts a move and enables the component, OnFrame then advances both moves and
 * applies them, and it switches itself off once neither is running.
 */
namespace Ashmere.Content;

/// <summary>A bar that fills to a share, and shows in another colour what was just gained.</summary>
public sealed class Bar : SceneComponent
{
    private readonly Move _share = new(), _gain = new();

    public UiRect? Fill { get; set; }
    public UiRect? GainFill { get; set; }

    /// <summary>From 0 to 1, the gain not counted.</summary>
    public float Share
    {
        get => _share.Goal;
        set => Go(_share, value);
    }

    public float Gain
    {
        get => _gain.Goal;
        set => Go(_gain, value);
    }

    /// <summary>Shows a share at once.</summary>
    public void Jump(float share)
    {
        _share.Jump(Math.Clamp(share, 0, 1));
        Apply();
    }

    protected override void OnFrame()
    {
        // A single | on purpose: || would leave the gain standing while the share still moves.
        var moves = _share.Advance(World.Clock.UnscaledDelta) | _gain.Advance(World.Clock.UnscaledDelta);
        Apply();
        Enabled = moves;
    }

    private void Go(Move move, float value)
    {
        value = Math.Clamp(value, 0, 1);
        // Without an active owner, or with none at all, the value is shown at once instead of
        // being animated.
        if (Owner is not { ActiveInHierarchy: true })
        {
            move.Jump(value);
            Apply();
            return;
        }

        move.To(value, Motion.BarFill, Motion.OutQuart);
        Enabled = true;
    }

    private void Apply()
    {
        Show(Fill, _share.Value);
        // Cut at the full bar: a share of 0.75 and a gain of 0.5 end at 1, not 1.25.
        Show(GainFill, MathF.Min(_share.Value + _gain.Value, 1));
    }

    private static void Show(UiRect? fill, float share)
    {
        if (fill == null)
            return;
        fill.AnchorMax = fill.AnchorMax with { X = share };
        fill.Owner.Active = share > 0;
    }
}
