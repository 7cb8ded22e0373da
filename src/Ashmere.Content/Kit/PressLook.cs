namespace Ashmere.Content;

/// <summary>A pressed face sinks into its footing, with what stands on it; a disabled one loses its colour.</summary>
public sealed class PressLook : SceneComponent, IControlLook
{
    private readonly Move _sink = new();
    private Color _face, _foot, _text;
    private bool _remembered;

    public UiShape? Face { get; set; }
    public UiLayout? Content { get; set; }

    /// <summary>Text and icons that grow pale with the face.</summary>
    public List<UiGraphic> Marks { get; } = [];

    public float Depth { get; set; } = 6;

    public void Show(ControlState state, bool atOnce)
    {
        if (Face == null)
            return;
        if (!_remembered)
        {
            (_face, _foot, _text, _remembered) = (Face.Color, Face.FootingColor, Marks.Count > 0 ? Marks[0].Color : default, true);
        }

        var disabled = state == ControlState.Disabled;
        Face.Color = disabled ? Colors.Sand : _face;
        Face.FootingColor = disabled ? Colors.Line : _foot;
        foreach (var mark in Marks)
            mark.Color = disabled ? Colors.DisabledText : _text;
        var pressed = state == ControlState.Pressed;
        if (atOnce)
        {
            _sink.Jump(pressed ? Depth : 0);
            Apply();
            return;
        }

        _sink.To(pressed ? Depth : 0, pressed ? Motion.Press : Motion.Release, Motion.OutQuad);
        Enabled = true;
    }

    protected override void OnFrame()
    {
        Enabled = _sink.Advance(World.Clock.UnscaledDelta);
        Apply();
    }

    private void Apply()
    {
        var change = _sink.Value - Face!.Sink;
        if (change == 0)
            return;
        Face.Sink = _sink.Value;
        if (Content != null)
            Content.Padding = Content.Padding with { Top = Content.Padding.Top + change, Bottom = Content.Padding.Bottom - change };
    }
}
