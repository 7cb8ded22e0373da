using System.Numerics;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using ObjectPool;

namespace Ashmere.Map;

/// <summary>The star over a flare. It comes down from the sky once, and hangs there burning.</summary>
public sealed class RallyFlagFlareView : PoolableBehaviour
{
    private const float _startHeight = 205, _targetHeight = 40, _descendTime = 4.5f;

    private float _height;

    public override void Resurrect(bool newInstance)
    {
        _height = _startHeight;
        Transform.LocalPosition = new Vector3(0, _height, 0);
    }

    protected override void OnFrame()
    {
        if (DelayDescent())
            return;
        // Fast at first, like anything on a parachute.
        _height = _targetHeight + (_height - _targetHeight) * MathF.Exp(-World.Clock.Delta * 2 / _descendTime);
        Transform.LocalPosition = new Vector3(0, _height, 0);
    }

    /// <summary>Until it has been shot up, and whoever travels to it has arrived.</summary>
    private static bool DelayDescent() =>
        PopupManager.Instance.IsOpen<RallyTransitionPopup>() || StoryManager.Instance.MapController?.IsRallyFlagDeploymentUnfinished() == true;
}
