namespace Ashmere.Content.Screens;

/// <summary>Lets the land behind a board stand taller where a wide window shows more of it than the squares cover.</summary>
internal sealed class SeasonLand : SceneComponent
{
    private const float Taller = 2.2f;

    private bool? _wide;

    protected override void OnEnable() => Stand();

    protected override void OnFrame() => Stand();

    private void Stand()
    {
        var wide = World.Use<WindowRoom>().IsWide;
        if (wide == _wide)
            return;
        _wide = wide;
        ((UiNode)Owner).Top(wide ? SeasonGrounds.Height * Taller : SeasonGrounds.Height);
    }
}
