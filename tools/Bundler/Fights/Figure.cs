namespace Bundler.Fights;

using System.Numerics;
using Ashmere.Model.Combat;

/// <summary>Somebody in the street, as far as bullets care: a head on a body.</summary>
internal class Figure(CombatActorModel model, Vector2 position)
{
    public const float EyeHeight = 1.62f;

    /// <summary>Whoever aims with a single bullet may miss by so much.</summary>
    private const float AimAssist = 0.1f;

    public CombatActorModel Model { get; } = model;

    /// <summary>To the right of the player, and ahead.</summary>
    public Vector2 Position = position;

    public float Size { get; init; } = 1;

    public ColliderType HeadCollider { get; init; } = ColliderType.Head;

    /// <summary>Crawls, or is something low such as a barrel or a cover.</summary>
    public bool IsLow { get; set; }

    public float Distance => Position.Length();

    private float HeadHeight => (IsLow ? 0.45f : 1.52f) * Size;

    /// <summary>Where to aim: the slope of the line from the player's eye to the head or to the chest, which whoever crawls hides behind the head.</summary>
    public Vector2 GetAim(bool head) =>
        new Vector2(Position.X, HeadHeight * (head ? 1 : IsLow ? 0.3f : 0.7f) - EyeHeight) / Math.Max(Position.Y, 0.5f);

    /// <summary>What a bullet strikes; null when it passes.</summary>
    public ColliderType? Trace(Vector2 aim, bool isAssisted)
    {
        var at = aim * Math.Max(Position.Y, 0.5f) + new Vector2(-Position.X, EyeHeight);
        var slack = isAssisted ? AimAssist : 0;
        if (Vector2.Distance(at, new(0, HeadHeight)) < 0.15f * Size + slack)
            return HeadCollider;
        if (Math.Abs(at.X) > 0.24f * Size + slack || at.Y < -slack || at.Y > HeadHeight)
            return null;
        return at.Y < HeadHeight * 0.5f ? ColliderType.Leg : ColliderType.Body;
    }
}
