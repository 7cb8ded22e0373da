namespace Ashmere.UX.Popup;

public sealed class ChapterViewModel : ViewModelBase
{
    public string Chapter { get; set; } = "";
    public string Subtitle { get; set; } = "";
    public bool ShowLogo { get; set; }
}
