namespace Ashmere.Content;

/// <summary>The chosen tab grows and takes the colour of the page that it opens.</summary>
public sealed class TabLook : SwitchLook
{
    public UiShape? Face { get; set; }
    public UiText? Label { get; set; }

    /// <summary>Stands before the label.</summary>
    public UiImage? Icon { get; set; }

    protected override void Show(float on)
    {
        Face!.Color = Color.Lerp(Colors.Slate, Colors.Bone, on);
        Label!.Color = Color.Lerp(Colors.Mist, Colors.Ink, on);
        Icon?.Color = Label.Color;
        Owner.Rect().SizeDelta = new(0, 80 + 16 * on);
    }
}
