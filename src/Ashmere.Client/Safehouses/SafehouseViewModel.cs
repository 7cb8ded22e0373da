using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;
using Ashmere.StoryEngine;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Globalization;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>What a safehouse tells whoever stands before it.</summary>
public sealed class SafehouseViewModel(SafehouseModel safehouse, MapController? controller, PlayerModel player, Guid regionId, CommandPipeline pipeline) : ViewModelBase
{
    public string SafehouseItemId => safehouse.ItemId;
    public Sprite? Picture => SpriteDefinitions.Instance.Get(safehouse.ItemId);
    public string Level => GetText("Safehouse.Level", safehouse.Level);
    public int RescueesNeededForLevelUp => Current.UpgradeCostRescuees - safehouse.RescueeCountAtCurrentLevel;
    public string Population => GetText("Safehouse.Population", RescueesNeededForLevelUp, safehouse.Level + 1);
    public float PopulationSlider => (float)safehouse.RescueeCountAtCurrentLevel / Current.UpgradeCostRescuees;
    public string SurvivorAmount => Held > 0 ? GetText("Safehouse.SurvivorAmount", Held) : GetText("Safehouse.NoSurvivors");
    public string EvacuationTimer =>
        GetText("Safehouse.DefenceTimer.Holding", DateTimeHelpers.LocalizeTime(Math.Max(0, safehouse.GetEvacuationEnd(Ged.Instance) - pipeline.Time)));
    public string DropOff => GetText(AbleToUpgrade(GetDroppableRescueeAmount()) ? "Safehouse.DropOffAndUpgrade" : "Safehouse.DropOffAmount", GetDroppableRescueeAmount());
    public bool IsDropOffActive => GetDroppableRescueeAmount() > 0;

    private int Held => player.GetItemAmount(CurrencyHelpers.Rescuee);

    private SafehouseUpgrade Current => Ged.Instance.Get<SafehouseUpgrade>($"{safehouse.Level}");

    public int GetDroppableRescueeAmount() => Math.Min(Math.Min(Held, RescueesNeededForLevelUp), LeaveRescueesCommand.MaxRescueeAmount);

    public bool AbleToUpgrade(int withAddedRescuees) =>
        Ged.Instance.Find<SafehouseUpgrade>($"{safehouse.Level + 1}") != null && withAddedRescuees >= RescueesNeededForLevelUp;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Close")
            PopupManager.Instance.Close<SafehousePopup>();
        else if (action == "LeaveRescuees" && IsDropOffActive)
        {
            StoryManager.Instance.Event(GameEvent.LeaveRescuees, null);
            controller?.LeaveRescueesTo(safehouse, regionId, ShowThanks);
        }
    }

    private void ShowThanks() => PopupManager.Instance.Open<RewardPopup>(
        PopupManager.OpenFlags.Additive, popup => popup.Initialize(pipeline, player, null, RewardPopupType.Basic, collectAllRewards: false));

    private static string GetText(string id, params object[] values) => Localization.Instance.GetText(id, values);
}
