namespace Ashmere.Content.Screens;

/// <summary>The windows light up one after the other. When one is chosen, whoever stands there waves, and the others go to bed.</summary>
public sealed class WindowLight : Entrance
{
    private const float Apart = 0.12f, Switching = 0.2f, SwayDegrees = 5;

    private bool _shown;

    public PortraitSettingsItem Item { get; set; } = null!;

    public UiShape Dark { get; set; } = null!;

    public SceneObject Person { get; set; } = null!;

    /// <summary>Whoever has found a face needn't wait for the last window.</summary>
    public override bool Moves => !_shown && IsOnWay;

    protected override (float Seconds, Func<float, float> Easing) Way(bool shown)
    {
        _shown = shown;
        if (!shown)
            return (LastToLeave.Farewell, static t => t);
        // Each hangs in a place of its own.
        float wait = Transform.Parent!.SiblingIndex * Apart, seconds = wait + Switching;
        return (seconds, t => float.Clamp((t * seconds - wait) / Switching, 0, 1));
    }

    protected override void Show(float share)
    {
        var waves = !_shown && Item.IsSelected;
        var light = waves ? 1 : _shown ? share : 1 - float.Min(1, (1 - share) * LastToLeave.Farewell / Switching);
        Dark.Color = Dark.Color.WithAlpha(0.8f * (1 - light));
        Person.Transform.LocalRotation = Angles.ToRotation(0, 0, waves ? SwayDegrees * MathF.Sin((1 - share) * 2 * MathF.Tau) : 0);
    }
}
