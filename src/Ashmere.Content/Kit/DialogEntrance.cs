/*
 * Grows a dialog from 0.94 to full size as Entrance passes its share to Show.
 */
namespace Ashmere.Content;

/// <summary>Grows a little while it appears.</summary>
public sealed class DialogEntrance : Entrance
{
    private const float SmallAtFirst = 0.94f;

    /// <summary>
    /// The way stays linear, since Show bends only the scale.
    /// </summary>
    protected override (float Seconds, Func<float, float> Easing) Way(bool shown) => (Motion.Dialog, static t => t);

    protected override void Show(float share)
    {
        Transform.LocalScale = new Vector3(SmallAtFirst + (1 - SmallAtFirst) * Motion.OutBack(share));
        // Opaque from half way on: share 0.25 gives 0.5.
        Owner.GetOrAdd<UiGroup>().Alpha = float.Min(share * 2, 1);
    }
}
