namespace Ashmere.Map;

using ObjectPool;

/// <summary>The star over a flare. It comes down from the sky once, and hangs there burning.</summary>
public sealed class RallyFlagFlareView : PoolableBehaviour
{
    private const float StartHeight = 205, TargetHeight = 40, DescendTime = 4.5f;

    private float _height;

    public override void Resurrect(bool newInstance)
    {
        _height = StartHeight;
        Transform.LocalPosition = new Vector3(0, _height, 0);
    }

    protected override void OnFrame()
    {
        if (DelayDescent())
            return;
        // Fast at first, like anything on a parachute.
        _height = TargetHeight + (_height - TargetHeight) * MathF.Exp(-World.Clock.Delta * 2 / DescendTime);
        Transform.LocalPosition = new Vector3(0, _height, 0);
    }

    /// <summary>Until it has been shot up, and whoever travels to it has arrived.</summary>
    private static bool DelayDescent() =>
        PopupManager.Instance.IsOpen<RallyTransitionPopup>() || StoryManager.Instance.MapController?.IsRallyFlagDeploymentUnfinished() == true;
}
