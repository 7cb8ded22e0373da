namespace Ashmere.Content.Screens;

/// <summary>Comes out of the ground each time it is shown.</summary>
public sealed class Growing : SceneComponent
{
    private const float Pause = 0.3f;

    private float _time;

    protected override void OnEnable() => Show(_time = 0);

    protected override void OnFrame()
    {
        if (_time < Pause + Motion.SheetIn)
            Show((_time += World.Clock.Delta) - Pause);
    }

    private void Show(float time) => Transform.LocalScale = new Vector3(1, MathF.Max(0.001f, Motion.OutBack(float.Clamp(time / Motion.SheetIn, 0, 1))), 1);
}
