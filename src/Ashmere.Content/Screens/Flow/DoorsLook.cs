/*
 * Listens to the popup's Chosen event while enabled and turns each choice into the look of both
 * doors, the texts and a goal for the walker. Every frame then moves and turns the walker towards
 * that goal. Popup must be set before this is enabled, and both button texts before the first
 * choice.
 */
namespace Ashmere.Content.Screens;

/// <summary>Whoever stands there goes to the chosen door, and light falls out of it. Nobody is up behind the other one.</summary>
public sealed class DoorsLook : SceneComponent
{
    private const float Speed = 1.6f, Beside = 0.16f, Turned = 62, TurnSpeed = 420, SecondsToDoubt = 0.35f;

    private float _goal, _doubt = 1;

    public SaveFoundPopup Popup { get; set; } = null!;

    /// <summary>The left one leads to the account's game, the right one to this device's.</summary>
    public required HouseDoor Previous { get; set; }
    public required HouseDoor Current { get; set; }

    public required SceneObject Walker { get; set; }

    public UiText PreviousButton { get; set; } = null!;

    public UiText CurrentButton { get; set; } = null!;

    protected override void OnEnable() => Popup.Chosen += Show;

    protected override void OnDisable() => Popup.Chosen -= Show;

    protected override void OnFrame()
    {
        var way = _goal - Walker.Transform.LocalPosition.X;
        // Capped by the way that is left, so the walker can't overshoot.
        var step = MathF.Min(MathF.Abs(way), Speed * World.Clock.UnscaledDelta) * MathF.Sign(way);
        Walker.Transform.LocalPosition += new Vector3(step, 0, 0);
        var walks = MathF.Abs(way) > 0.01f;
        var animator = Walker.Get<Animator>()!;
        animator.SetFloat("MoveSpeed", walks ? 0.45f : 0);
        // Doubt grows only while the walker stands in the middle with nothing chosen; from 0 to 1
        // takes 0.35 seconds.
        _doubt = Math.Clamp(_doubt + (_goal == 0 && !walks ? 1 : -1) * World.Clock.UnscaledDelta / SecondsToDoubt, 0, 1);
        // DoorsStage puts the Doubt layer last; a layer added after it would get this weight
        // instead.
        animator.SetLayerWeight(animator.Controller!.Layers.Length - 1, _doubt);
        var yaw = Walker.Transform.LocalAngles.Y;
        // An angle of 298 becomes -62, so the walker turns back the short way.
        yaw = yaw > 180 ? yaw - 360 : yaw;
        var turn = (walks ? Turned * MathF.Sign(way) : 0) - yaw;
        Walker.Transform.LocalAngles = new(0, yaw + MathF.Min(MathF.Abs(turn), TurnSpeed * World.Clock.UnscaledDelta) * MathF.Sign(turn), 0);
    }

    private void Show(bool? previous)
    {
        Previous.Show(previous);
        // Not null is still null, so without a choice both doors stay lit.
        Current.Show(!previous);
        // The goal is 0.98 - 0.16 = 0.82 to either side, about half a second's walk from the
        // middle.
        _goal = previous switch { true => -HouseDoor.Place + Beside, false => HouseDoor.Place - Beside, null => 0 };
        (PreviousButton.Text, CurrentButton.Text) = (Popup.PreviousName.Text, Popup.CurrentName.Text);
        (Popup.PreviousName.Color, Popup.CurrentName.Color) = (NameOf(previous), NameOf(!previous));
    }

    private static Color NameOf(bool? chosen) => Colors.Ink.WithAlpha(chosen == false ? 0.4f : 1);
}
