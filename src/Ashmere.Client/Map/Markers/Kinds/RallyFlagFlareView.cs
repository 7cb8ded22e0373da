using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>The star over a flare. It comes down from the sky once, and hangs there burning.</summary>
public sealed class RallyFlagFlareView : SceneComponent
{
    private const float _startHeight = 205, _targetHeight = 40, _descendTime = 4.5f;

    private float _height;

    protected override void OnEnable()
    {
        _height = _startHeight;
        Transform.LocalPosition = new Vector3(0, _height, 0);
    }

    protected override void OnFrame()
    {
        // Fast at first, like anything on a parachute.
        _height = _targetHeight + (_height - _targetHeight) * MathF.Exp(-World.Clock.Delta * 2 / _descendTime);
        Transform.LocalPosition = new Vector3(0, _height, 0);
    }
}
