namespace Ashmere.Content;

/// <summary>The knob of a switch slides over, and its track takes on colour.</summary>
public sealed class ToggleLook : SwitchLook
{
    private const float Margin = 6, Way = 52;

    public UiShape? Track { get; set; }
    public UiRect? Knob { get; set; }

    protected override void Show(float on)
    {
        Track!.Color = Color.Lerp(Colors.Line, Colors.Mere, on);
        Knob!.AnchoredPosition = new(Margin + Way * on, 0);
    }
}
