namespace Ashmere.Content.Screens;

/// <summary>Makes room for a strip at the foot as long as it shows.</summary>
internal sealed class OverStrip : UiComponent
{
    public required SceneObject Strip { get; set; }
    public required float Height { get; set; }

    private bool _raised;

    protected override void OnLateFrame()
    {
        if (Strip.ActiveInHierarchy == _raised)
            return;
        _raised = !_raised;
        Rect.AnchoredPosition += new System.Numerics.Vector2(0, _raised ? Height : -Height);
    }
}
