namespace Ashmere.Combat;

/// <summary>Marks the ground that the player may walk on while he sees the real world.</summary>
public sealed class ARMovementBounds : SceneComponent
{
    public Drawable? InsideBoundsRenderer { get; set; }
    public Drawable? OutsideBoundsRenderer { get; set; }

    /// <summary>Around the place where the player stands now.</summary>
    public static SceneObject? PlaceAround(Camera player)
    {
        if (CombatAssetHolder.Instance.ARMovementBounds is not { } template)
            return null;
        var bounds = World.Current.Copy(template);
        bounds.Transform.Position = player.Transform.Position with { Y = bounds.Transform.Position.Y };
        return bounds;
    }
}
