namespace Ashmere.UX.Popup;

public sealed class WelcomeRealWorldViewModel : ViewModelBase
{
    public string NearestLocation { get; set; } = "...";

    /// <summary>While nobody knows yet, three lamps take turns in place of the name.</summary>
    public bool IsKnown { get; set; }
}
