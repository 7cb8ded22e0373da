namespace Ashmere.UX;

/// <summary>Something on the screen, or in the world, that others can follow.</summary>
public interface ITrackable
{
    /// <summary>It is there, and nothing lies over it.</summary>
    bool IsInSight => true;

    /// <summary>In canvas units; nothing for a mere point.</summary>
    Vector2 Size => default;

    /// <summary>From 0 to 1 on both axes.</summary>
    Vector2 GetViewportPos();

    /// <summary>Puts a part of another canvas there.</summary>
    void SetCanvasPos(UiRect rt, Canvas canvas);

    /// <summary>Gives that part the size of what it follows.</summary>
    void ScaleTracker(UiRect rt);
}
