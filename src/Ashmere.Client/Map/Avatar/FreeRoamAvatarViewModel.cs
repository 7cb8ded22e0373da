namespace Ashmere.Map;

/// <summary>How much of a free roam is left.</summary>
public sealed class FreeRoamAvatarViewModel(PlayerModel player, CommandPipeline pipeline) : ViewModelBase
{
    public bool IsFreeRoamActive => player.IsFreeRoaming;

    /// <summary>From 1, just begun, to 0. The time to walk comes first, then that to stay.</summary>
    public float FreeRoamProgress => !player.IsFreeRoaming ? 0
        : IsMoving ? Share(player.GetFreeRoamMovementTimeLeft(pipeline.Time, false), player.GetFreeRoamMovementTotalTime())
        : Share(player.GetFreeRoamGraceTimeLeft(pipeline.Time, false), player.GetFreeRoamGraceTimeTotalTime());

    public float FreeRoamInverseProgress => 1 - FreeRoamProgress;

    public Color ProgressColor => IsMoving ? MapAssetHolder.Instance.FreeRoamAvatarProgressMovementColor : MapAssetHolder.Instance.FreeRoamAvatarProgressGraceTimeColor;

    private bool IsMoving => player.IsFreeRoamMovementAllowed(pipeline.Time);

    private static float Share(long left, long total) => total > 0 ? Math.Clamp((float)left / total, 0, 1) : 0;
}
