namespace Ashmere.Combat;

/// <summary>Tracks the device against the real floor, and moves the game's camera along.</summary>
public interface IARController
{
    /// <summary>Raised once, when the floor is found.</summary>
    ARInitialisedEventHandler? InitialisedHandler { get; set; }

    ARFailedEventHandler? FailedHandler { get; set; }

    /// <summary>Raised when tracking is lost, and again when it is back.</summary>
    ARLostEventHandler? LostHandler { get; set; }

    /// <summary>Raised when the player leaves the ground that he plays on, and when he comes back.</summary>
    OutsideARBoundsChangedEventHandler? OutsideBoundsHandler { get; set; }

    PointCloudUpdated? PointCloudUpdatedHandler { get; set; }

    /// <summary>From here on the camera's pose belongs to the controller.</summary>
    void Init(Camera combatCamera);

    /// <summary>Gives the camera back, and removes the controller's own object.</summary>
    void Terminate();

    /// <summary>Brings the root to where the player stands now.</summary>
    void Reposition();

    /// <summary>Finds the floor under a pixel.</summary>
    bool HitTest(Vector2 screenPosition, out Vector3 position);
}
