using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX;

/// <summary>The tooltip needs no timer: the screen looks again often enough to see when its time is over.</summary>
public sealed class SurvivorCounterViewModel(PlayerModel player, Color fullRescueeColor, Color backgroundColor) : ViewModelBase
{
    private const float c_tooltipShownDuration = 4;
    private const string c_survivorIcon = "<sprite name=\"Survivor\">";
    private const string c_encounterIcon = "<sprite name=\"Encounter\">";
    private const string c_safehouseIcon = "<sprite name=\"SafehouseReward\">";

    private float _tooltipShownTime = -c_tooltipShownDuration;

    public bool ShowCounter => PopupManager.Instance.FindTopmostPopup() is null or MapEncounterPopup or MapRaiderEncounterPopup or BaitPopup or SafehousePopup && Count > 0;

    public string SurvivorCount => $"{Count}/{Total}";

    public float SurvivorProgress => float.Clamp((float)Count / int.Max(Total, 1), 0, 1);

    public bool ShouldShowTooltip => Now < _tooltipShownTime + c_tooltipShownDuration;

    public string TooltipLabel => IsCapped()
        ? Localization.Instance.GetText("SurvivorCounter.FullLabel")
        : Localization.Instance.GetText("SurvivorCounter.DefaultLabel");

    public string TooltipDescription => IsCapped()
        ? Localization.Instance.GetText("SurvivorCounter.FullDescription", c_survivorIcon, c_safehouseIcon)
        : Localization.Instance.GetText("SurvivorCounter.DefaultDescription", c_survivorIcon, c_encounterIcon, c_safehouseIcon);

    public Color TitleBGColor => IsCapped() ? fullRescueeColor : backgroundColor;

    private int Count => player.GetCurrentRescueeCount();

    private int Total => player.GetTotalRescueeCount(Ged.Instance);

    private static float Now => (float)World.Current.Clock.Time;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        base.Event(action, item, sender);
        if (action == "ShowTooltip")
            ShowTooltip();
        else if (action == "HideTooltip")
            HideTooltip(false);
    }

    public void ShowTooltip()
    {
        _tooltipShownTime = Now;
        MarkDirty();
    }

    public void HideTooltip(bool force)
    {
        _tooltipShownTime = force ? -c_tooltipShownDuration : Now - c_tooltipShownDuration;
        MarkDirty();
    }

    private bool IsCapped() => Count >= Total;
}
