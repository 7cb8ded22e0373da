namespace Ashmere.Content.Screens;

/// <summary>The sun comes up while somebody watches.</summary>
public sealed class Sunrise : SceneComponent
{
    private const float Rise = 3.4f, Seconds = 3.2f;

    private float _time;

    public required Vector2 End { get; init; }

    protected override void OnEnable() => _time = 0;

    protected override void OnFrame()
    {
        if (_time >= Seconds)
            return;
        _time += World.Clock.Delta;
        var left = 1 - float.Min(_time / Seconds, 1);
        World.Use<WorldLight>().DiscPlace = End - new Vector2(0, Rise * left * left);
    }
}
