namespace Ashmere.Map;

/// <summary>Shows a reach: each second a ring grows as far, and fades on its way.</summary>
public sealed class InteractionRangeIndicatorView : SceneComponent
{
    private const float MostOpacity = 0.75f;

    private Material _material = null!;

    /// <summary>Until it has passed, the ring stays hidden: nobody sees half a wave.</summary>
    private float _start;

    private float Phase => (float)(World.Clock.Time % 1);

    protected override void OnEnable()
    {
        _material = Get<Drawable>()!.OwnMaterial();
        _material.Color = _material.Color.WithAlpha(0);
        _start = Math.Clamp(Phase, 0.2f, 1);
    }

    protected override void OnFrame()
    {
        var phase = Phase;
        var shows = phase <= _start;
        if (shows)
            _start = 1;
        Transform.LocalScale = new Vector3(phase);
        _material.Color = _material.Color.WithAlpha(shows ? (1 - phase) * MostOpacity : 0);
    }
}
