/*
 * Widens each square from nothing to full width whenever it is enabled, in sibling order and in
 * unscaled time.
 */
namespace Ashmere.Content.Screens;

/// <summary>Squares that are turned over one by one when their page opens.</summary>
public sealed class TurnsOver : SceneComponent
{
    private const float Apart = 0.03f;

    private readonly Move _turn = new(1);
    private float _wait;

    protected override void OnEnable()
    {
        // The third square, at index 2, waits 0.06.
        _wait = Transform.SiblingIndex * Apart;
        _turn.Jump(0);
        _turn.To(1, Motion.CardTurn / 2, Motion.OutQuad);
        // Set at once, or the square would show whole while it waits.
        Transform.LocalScale = new Vector3(0, 1, 1);
    }

    protected override void OnFrame()
    {
        if (_turn.Value == 1 || (_wait -= World.Clock.UnscaledDelta) > 0)
            return;
        _turn.Advance(World.Clock.UnscaledDelta);
        Transform.LocalScale = new Vector3(_turn.Value, 1, 1);
    }
}
