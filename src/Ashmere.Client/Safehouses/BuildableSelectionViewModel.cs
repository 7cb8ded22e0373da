namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Globalization;

/// <summary>What the player could build, whether he has it or not. A choice leads to the map.</summary>
public sealed class BuildableSelectionViewModel(MapController? controller, PlayerModel player) : ViewModelBase
{
    private static readonly ILog s_log = LogManager.GetLogger<BuildableSelectionViewModel>();

    public List<BuildableItemViewModel> Buildables { get; private set; } = [];

    /// <summary>Whoever lacks a plan wants to know where plans come from.</summary>
    public bool LacksPlans => Buildables.Exists(row => !row.Deployable && !row.EnoughTokens);

    public void InitBuildables(PlayerController playerController, ItemType itemType)
    {
        var owned = playerController.FilterItemsWith(Ged.Instance, itemType);
        Buildables = Ged.Instance.Where<Item>(row => row.Type == itemType)
            .ConvertAll(row => new BuildableItemViewModel(owned.Find(item => item.Id == row.Id) ?? new ItemModel { Id = row.Id }, player));
    }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "SelectBuildable")
            Select(((BuildableItemViewModel)item!).Item);
        else if (action == "Close")
            PopupManager.Instance.Close<BuildableSelectionPopup>();
    }

    private void Select(ItemModel item)
    {
        StoryManager.Instance.Event(GameEvent.BuildablePlacementStarted, null);
        PopupManager.Instance.Close<BuildableSelectionPopup>();
        var type = Ged.Instance.Get<Item>(item.Id).Type;
        if (type == ItemType.RallyFlag && player.GuildId == Guid.Empty)
        {
            PopupManager.Instance.Open<WarningPopup>(popup => popup.Initialize(
                Localization.Instance.GetText("RallyFlag.NoGuildTitle"), Localization.Instance.GetText("RallyFlag.NoGuildDescription"), true));
        }
        else if (type is ItemType.Bait or ItemType.Blueprint or ItemType.RallyFlag)
        {
            // Whoever thinks again finds the same choice.
            controller?.ChooseBuildableForBuilding(item, PopupManager.Instance.Open<BuildableSelectionPopup>);
        }
        else
        {
            s_log.Warn(() => $"SelectBuildable::Event has unimplemented item type {type}");
        }
    }

    /// <param name="Item">What the player has of it, or nothing.</param>
    public sealed record BuildableItemViewModel(ItemModel Item, PlayerModel Player)
    {
        public string Id => Item.Id;
        public Sprite? Icon => SpriteDefinitions.Instance.Get(Id);

        /// <summary>What it brings.</summary>
        public Sprite? RewardIcon => GetSign("Icon");

        /// <summary>What it costs, unless it is free.</summary>
        public Sprite? BuildableCurrencyIcon => IsFree ? null : GetSign("Currency");

        public bool HasBuildableCurrencyIcon => BuildableCurrencyIcon != null;
        public int InitialCost { get; } = Ged.Instance.GetConfig<int>("Safehouse.InitialCost");
        public string TokensAvailable => TextHelpers.Prettify(Item.Amount + Player.GetFreePlanCount(Id));
        public string BuildingCost => IsFree ? Localization.Instance.GetText("Tutorial.Safehouse.Free") : TextHelpers.Prettify(InitialCost);
        public SceneObject? TutorialHighlightTarget =>
            TutorialSafehouseOverrideEnable() ? MapAssetHolder.Instance.GetTutorialHighlight(HighlightTarget.OwnSafehouseButton) : null;
        public bool EnoughTokens => IsFree || (!TutorialSafehouseOverrideDisable() && Item.Amount >= InitialCost);
        public bool EnoughDeployables => Item.Amount > 0;

        /// <summary>One of the plans can't be used before there are people for the house.</summary>
        public bool Waits => !IsFree && Player.GetFreePlanCount(Id) > 0;

        /// <summary>How many have come, and how many it takes.</summary>
        public string Survivors => $"{Player.GetCurrentRescueeCount()}/{Player.GetTotalRescueeCount(Ged.Instance)}";

        public bool Deployable => Ged.Instance.Get<Item>(Id).Type == ItemType.Bait;

        /// <summary>The level of a bait's first wave; 0 for all else.</summary>
        public int Strength => Deployable ? BaitHelpers.GetFirstLevel(Ged.Instance.Get<MissionSubtype>(Id)) : 0;

        /// <summary>A lesson gives this one away.</summary>
        public bool TutorialSafehouseOverrideEnable() => GetRig(RiggedFeature.TutorialSafehouse) == Id;

        /// <summary>A lesson gives another one away.</summary>
        public bool TutorialSafehouseOverrideDisable() => GetRig(RiggedFeature.TutorialSafehouse) is { Length: > 0 } id && id != Id;

        public bool TutorialBaitOverride() => GetRig(RiggedFeature.TutorialBait) == Id;

        private bool IsFree => StoryManager.Instance.IsSafehouseFree(Player, Id);

        private Sprite? GetSign(string kind) => SpriteDefinitions.Instance.Get(Deployable ? "IconBait" : $"{Id}_{kind}");

        private static string? GetRig(RiggedFeature feature) => StoryManager.Instance.GetRigParameter(feature)?.ToString();
    }
}
