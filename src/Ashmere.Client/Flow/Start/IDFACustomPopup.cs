namespace Ashmere.UX.Popup;

using Ashmere.States;
using Ashmere.UX.ViewModel;

/// <summary>Says in the game's own words what the system asks next.</summary>
public sealed class IDFACustomPopup : PopupBase
{
    private const string Kind = "custom";

    public MviController Controller { get; set; } = null!;

    /// <param name="location">Where in the game that is, for the reports.</param>
    public void Init(int location, Action onClose)
    {
        var ged = Ged.Instance;
        Controller.Bind(new IDFACustomViewModel(ged.GetConfig<bool>("IDFA.CustomPopup.IsSimplified"), ged.GetConfig<bool>("IDFA.CustomPopup.ShowHint"), () =>
        {
            GlobalState.SendIdfaAnalyticEvent(location, Kind, "accept");
            PopupManager.Instance.Close(this);
            onClose();
        }));
        GlobalState.SendIdfaAnalyticEvent(location, Kind, "show");
    }
}
