namespace Ashmere.UX;

/// <summary>The tooltip needs no timer: the screen looks again often enough to see when its time is over.</summary>
public sealed class SurvivorCounterViewModel(PlayerModel player, Color fullRescueeColor, Color backgroundColor) : ViewModelBase
{
    private const float TooltipShownDuration = 4;
    private const string SurvivorIcon = "<sprite name=\"Survivor\">";
    private const string EncounterIcon = "<sprite name=\"Encounter\">";
    private const string SafehouseIcon = "<sprite name=\"SafehouseReward\">";

    private float _tooltipShownTime = -TooltipShownDuration;

    public bool ShowCounter => PopupManager.Instance.FindTopmostPopup() is null or MapEncounterPopup or MapRaiderEncounterPopup or BaitPopup or SafehousePopup && Count > 0;

    public string SurvivorCount => $"{Count}/{Total}";

    public float SurvivorProgress => float.Clamp((float)Count / int.Max(Total, 1), 0, 1);

    public bool ShouldShowTooltip => Now < _tooltipShownTime + TooltipShownDuration;

    public string TooltipLabel => IsCapped()
        ? Localization.Instance.GetText("SurvivorCounter.FullLabel")
        : Localization.Instance.GetText("SurvivorCounter.DefaultLabel");

    public string TooltipDescription => IsCapped()
        ? Localization.Instance.GetText("SurvivorCounter.FullDescription", SurvivorIcon, SafehouseIcon)
        : Localization.Instance.GetText("SurvivorCounter.DefaultDescription", SurvivorIcon, EncounterIcon, SafehouseIcon);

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
        _tooltipShownTime = force ? -TooltipShownDuration : Now - TooltipShownDuration;
        MarkDirty();
    }

    private bool IsCapped() => Count >= Total;
}
