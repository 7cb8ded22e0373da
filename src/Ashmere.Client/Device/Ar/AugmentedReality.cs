namespace Ashmere.Client.Services;

using Ashmere.Combat;

/// <summary>
/// What this device can do with the real world before it. A desk has no camera, so nothing here is set and the game offers
/// nothing that needs it, until a developer lays out a simulated floor.
/// </summary>
public sealed class AugmentedReality : WorldService
{
    /// <summary>Makes what finds the floor, anew for each fight or picture.</summary>
    public Func<IARController>? FloorFinder { get; set; }

    /// <summary>What films the screen; it stays for the whole game.</summary>
    public Func<IScreenRecordController>? Recorder { get; set; }

    /// <summary>What the player answers when he is asked for the camera.</summary>
    public bool AllowsCamera { get; set; } = true;
}
