namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Globalization;

/// <summary>What the player could build, whether he has it or not. A choice leads to the map.</summary>
public sealed class BuildableSelectionViewModel(MapController? controller, PlayerModel player) : ViewModelBase
{
    private static readonly ILog s_log = LogManager.GetLogger<BuildableSelectionViewModel>();

    public List<BuildableItemViewModel> Buildables { get; private set; } = [];

    /// <summary>Whoever can't build anything wants to know where plans come from.</summary>
    public bool LacksPlans => Buildables.TrueForAll(row => !row.Deployable && !row.EnoughTokens);

    public void InitBuildables(PlayerController playerController, ItemType itemType)
    {
        var owned = playerController.FilterItemsWith(Ged.Instance, itemType);
        Buildables = Ged.Instance.Where<Item>(row => row.Type == itemType)
            .ConvertAll(row => new BuildableItemViewModel(owned.Find(item => item.Id == row.Id) ?? new ItemModel { Id = row.Id }));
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
    public sealed record BuildableItemViewModel(ItemModel Item)
    {
        public string Id => Item.Id;
        public Sprite? Icon => SpriteDefinitions.Instance.Get(Id);

        /// <summary>What it brings.</summary>
        public Sprite? RewardIcon => GetSign("Icon");

        /// <summary>What it costs. Nothing in a lesson.</summary>
        public Sprite? BuildableCurrencyIcon => TutorialSafehouseOverrideEnable() ? null : GetSign("Currency");

        public bool HasBuildableCurrencyIcon => BuildableCurrencyIcon != null;
        public int InitialCost { get; } = Ged.Instance.GetConfig<int>("Safehouse.InitialCost");
        public string TokensAvailable => TextHelpers.Prettify(Item.Amount);
        public string BuildingCost => TutorialSafehouseOverrideEnable() ? Localization.Instance.GetText("Tutorial.Safehouse.Free") : TextHelpers.Prettify(InitialCost);
        public SceneObject? TutorialHighlightTarget =>
            TutorialSafehouseOverrideEnable() ? MapAssetHolder.Instance.GetTutorialHighlight(HighlightTarget.OwnSafehouseButton) : null;
        public bool EnoughTokens => TutorialSafehouseOverrideEnable() || (!TutorialSafehouseOverrideDisable() && Item.Amount >= InitialCost);
        public bool EnoughDeployables => Item.Amount > 0;
        public bool Deployable => Ged.Instance.Get<Item>(Id).Type == ItemType.Bait;

        /// <summary>The level of a bait's first wave; 0 for all else.</summary>
        public int Strength => Deployable ? BaitHelpers.GetFirstLevel(Ged.Instance.Get<MissionSubtype>(Id)) : 0;

        /// <summary>A lesson gives this one away.</summary>
        public bool TutorialSafehouseOverrideEnable() => GetRig(RiggedFeature.TutorialSafehouse) == Id;

        /// <summary>A lesson gives another one away.</summary>
        public bool TutorialSafehouseOverrideDisable() => GetRig(RiggedFeature.TutorialSafehouse) is { Length: > 0 } id && id != Id;

        public bool TutorialBaitOverride() => GetRig(RiggedFeature.TutorialBait) == Id;

        private Sprite? GetSign(string kind) => SpriteDefinitions.Instance.Get(Deployable ? "IconBait" : $"{Id}_{kind}");

        private static string? GetRig(RiggedFeature feature) => StoryManager.Instance.GetRigParameter(feature)?.ToString();
    }
}
