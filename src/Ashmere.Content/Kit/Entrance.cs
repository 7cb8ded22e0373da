using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>Lets a dialog or sheet arrive whenever it opens.</summary>
public sealed class Entrance : SceneComponent
{
    private const float SmallAtFirst = 0.94f;

    private readonly Move _way = new();
    private UiGroup? _group;

    protected override void OnEnable()
    {
        _group = Owner.GetOrAdd<UiGroup>();
        _way.Jump(0);
        _way.To(1, Motion.Dialog, t => t);
        Apply();
    }

    protected override void OnFrame()
    {
        if (_way.Advance(World.Clock.UnscaledDelta) || Transform.LocalScale.X != 1)
            Apply();
    }

    private void Apply()
    {
        Transform.LocalScale = new Vector3(SmallAtFirst + (1 - SmallAtFirst) * (_way.Value >= 1 ? 1 : Motion.OutBack(_way.Value)));
        _group!.Alpha = float.Min(_way.Value * 2, 1);
    }
}
