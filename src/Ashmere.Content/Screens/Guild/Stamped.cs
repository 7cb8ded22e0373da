namespace Ashmere.Content.Screens;

/// <summary>Comes down on its place like a stamp, each time it is shown.</summary>
public sealed class Stamped : UiComponent
{
    /// <summary>The page before it has to be gone.</summary>
    private const float Wait = 0.7f;

    private const float LargeAtFirst = 2;

    private readonly Move _way = new();
    private float _wait;

    protected override void OnEnable()
    {
        base.OnEnable();
        _wait = Wait;
        _way.Jump(0);
        _way.To(1, Motion.CardTurn, Motion.OutBack);
        Show();
    }

    protected override void OnFrame()
    {
        if (_way.Value == _way.Goal || (_wait -= World.Clock.UnscaledDelta) > 0)
            return;
        _way.Advance(World.Clock.UnscaledDelta);
        Show();
    }

    private void Show()
    {
        Transform.LocalScale = new Vector3(float.Lerp(LargeAtFirst, 1, _way.Value));
        Owner.GetOrAdd<UiGroup>().Alpha = float.Clamp(_way.Value * 2, 0, 1);
    }
}
