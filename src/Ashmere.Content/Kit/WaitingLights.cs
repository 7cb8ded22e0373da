namespace Ashmere.Content;

/// <summary>Lights its stones one by one, and begins again.</summary>
public sealed class WaitingLights : SceneComponent
{
    private const float Step = 0.35f, Dark = 0.35f;

    private int _lit = -1;

    public List<UiShape> Stones { get; set; } = [];

    protected override void OnFrame()
    {
        var lit = (int)(World.Clock.UnscaledTime / Step) % (Stones.Count + 1);
        if (lit == _lit)
            return;
        _lit = lit;
        for (var i = 0; i < Stones.Count; i++)
            Stones[i].Color = Stones[i].Color.WithAlpha(i < lit ? 1 : Dark);
    }
}
