using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Combat;

/// <summary>The player's wounds: teeth at both sides of the picture. They snap with each blow, and the less health is left, the further they stay in.</summary>
public sealed class WoundFrame : SceneComponent
{
    private const float RestingShare = 0.6f, SnapSeconds = 0.22f;

    private float _health = 1, _depth, _velocity;

    public required UiRect Left { get; init; }
    public required UiRect Right { get; init; }

    /// <summary>How far the longest tooth reaches into the picture.</summary>
    public float Length { get; init; }

    /// <param name="share">What is left of the player's health, 0 to 1.</param>
    public void Show(float share)
    {
        if (share < _health)
            (_depth, _velocity) = (1, 0);
        _health = share;
        _depth = Smooth.Damp(_depth, RestingShare * (1 - Math.Clamp(share, 0, 1)), ref _velocity, SnapSeconds, World.Clock.Delta);
        Left.Owner.Active = Right.Owner.Active = _depth > 0.01f;
        float aside = Length * (1 - _depth);
        Left.AnchoredPosition = new Vector2(-aside, 0);
        Right.AnchoredPosition = new Vector2(aside, 0);
    }
}
