namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Globalization;

/// <summary>What a safehouse tells whoever stands before it, and what he can do for it.</summary>
public sealed partial class SafehouseViewModel : ViewModelBase
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private static readonly ILog s_log = LogManager.GetLogger<SafehouseViewModel>();

    private readonly SafehousePopup _popup;
    private readonly SafehouseModel _safehouse;
    private readonly Guid _regionId;
    private readonly PlayerModel _player;
    private readonly MapController? _controller;
    private readonly GuildController? _guilds;
    private readonly PlayerInfoController? _playerInfos;
    private readonly CommandPipeline _pipeline;
    private readonly long _threatTime = Ged.Instance.GetConfig<int>("Safehouse.Mapmarker.ShowThreat.TimeHours") * TimeSpan.MillisecondsPerHour;

    public SafehouseViewModel(
        SafehousePopup popup, SafehouseModel safehouse, Guid regionId, PlayerModel player, MapController? controller, GuildController? guilds,
        PlayerInfoController? playerInfos, CommandPipeline pipeline)
    {
        (_popup, _safehouse, _regionId, _player, _controller, _guilds, _playerInfos, _pipeline) = (popup, safehouse, regionId, player, controller, guilds, playerInfos, pipeline);
        RefreshContributorList();
    }

    public enum UpgradeMode
    {
        BuyWithHC = 0,
        DropOnly = 1,
        DropAndUpgrade = 2,
    }

    public string SafehouseItemId => _safehouse.ItemId;

    /// <summary>With the street, where it has one.</summary>
    public string Level => string.IsNullOrEmpty(_safehouse.Location) ? GetText("Safehouse.Level", _safehouse.Level)
        : $"{GetText("Safehouse.Level", _safehouse.Level)} {GetText("Safehouse.AtTheLocation", _safehouse.Location)}";

    public int RescueesNeededForLevelUp => Math.Max(0, Current.UpgradeCostRescuees - _safehouse.RescueeCountAtCurrentLevel);
    public string Population => GetText("Safehouse.Population", RescueesNeededForLevelUp, _safehouse.Level + 1);
    public float PopulationSlider => (float)_safehouse.RescueeCountAtCurrentLevel / Current.UpgradeCostRescuees;

    /// <summary>With those whom the player could bring now.</summary>
    public float PopulationGain => (float)GetDroppableRescueeAmount() / Current.UpgradeCostRescuees;

    public string SurvivorAmount => Held > 0 ? GetText("Safehouse.SurvivorAmount", Held) : GetText("Safehouse.NoSurvivors");
    public bool IsAtMaxLevel => Next == null;
    public int HCNeededForUpgrade => UpgradeSafehouseWithHCCommand.GetCost(Current, _safehouse);

    public string DropOff => !AreContributorsUpToDate() ? GetText("Safehouse.Loading")
        : AbleToUpgrade(GetDroppableRescueeAmount()) ? GetText("Safehouse.DropOffAndUpgrade", GetDroppableRescueeAmount())
        : GetText("Safehouse.DropOffAmount", GetDroppableRescueeAmount());

    public bool IsDropOffActive => AreContributorsUpToDate();

    /// <summary>With nobody to bring, there is still money, up to the highest level.</summary>
    public bool CanLeave => GetDroppableRescueeAmount() > 0;

    public bool CanBuy => !CanLeave && !IsAtMaxLevel;
    public bool HasAction => CanLeave || CanBuy;

    /// <summary>What the player's survivors are worth, or one that he doesn't have yet.</summary>
    public string CardRewards
    {
        get
        {
            var survivors = GetDroppableRescueeAmount();
            // Whoever governs the house by bringing them gets more for them already.
            var governs = _safehouse.GetPlayerBecomesGovernorWithAddedContribution(_pipeline.PublicId, Math.Max(1, survivors));
            var givesCards = CanDropCards;
            var amount = givesCards
                ? CurrencyHelpers.GetSafehouseCardDropAmountReal(Ged.Instance, Current, Math.Max(1, survivors), IsFounder, governs, _player.Level)
                : CurrencyHelpers.GetSafehouseSoftCurrencyDropAmountReal(Ged.Instance, Current, Math.Max(1, survivors), IsFounder, governs, _player.Level);
            var cards = amount < 2 ? GetText(SafehouseItemId + ".ShortDescription.Singular") : GetText(SafehouseItemId + ".ShortDescription");
            return survivors > 0 ? $"{TextHelpers.Prettify(amount)}x {cards}"
                : givesCards ? GetText("Safehouse.CardRewardsPerSurvivor", amount, cards) : GetText("Safehouse.CardRewardsSoftCurrency", amount);
        }
    }

    public bool CanDropCards => TryToGetGacha(out var gacha) && gacha!.Amount > 0;
    public Sprite? RewardIcon => TryToGetGacha(out var gacha) ? SpriteDefinitions.Instance.Get(gacha!.ChestObject) : null;

    /// <summary>The rarest that can be among the cards at the player's level.</summary>
    public ItemRarity Rarity => Rarest.Key;

    /// <summary>Whether only some of the cards are as rare as that.</summary>
    public bool IsRarityByChance => CanDropCards && Rarest.Value < 1;

    public string ChanceOfRarity =>
        GetText("Safehouse.ChanceOf", GetText($"Items.Rarity.{Rarity}").ToLowerInvariant(), GetText(SafehouseItemId + ".ShortDescription"));

    public string EvacuationTimer => UnderThreat
        ? GetText("Safehouse.DefenceTimer.Evacuating", GetText(SafehouseItemId + ".Name"), DateTimeHelpers.LocalizeTime(Math.Max(0, TimeLeft)))
        : GetText("Safehouse.DefenceTimer.Holding", DateTimeHelpers.LocalizeTime(TimeLeft));

    public bool UnderThreat => TimeLeft < _threatTime;
    public bool IsBeingEvacuated => TimeLeft > 0;

    public string DefenceTimerResetWarning => Next is { } next
        ? GetText("Safehouse.DefenceTimerResetWarning", _safehouse.Level + 1, DateTimeHelpers.LocalizeTime(next.EvacuationMinutes * TimeSpan.MillisecondsPerMinute)) : "";

    /// <summary>With the chance that there is one.</summary>
    private KeyValuePair<ItemRarity, double> Rarest => TryToGetGacha(out var gacha)
        ? DropRatesViewModel.GetRates(gacha!.Name, gacha.Level, _player).Where(rate => rate.Value > 0).OrderBy(rate => rate.Key).LastOrDefault() : default;

    private int Held => _player.GetItemAmount(CurrencyHelpers.Rescuee);
    private bool IsFounder => _safehouse.OwnerId == _pipeline.PublicId.ToString();
    private long TimeLeft => _safehouse.GetEvacuationEnd(Ged.Instance) - _pipeline.Time;
    private SafehouseUpgrade Current => Ged.Instance.Get<SafehouseUpgrade>($"{_safehouse.Level}");
    private SafehouseUpgrade? Next => Ged.Instance.Find<SafehouseUpgrade>($"{_safehouse.Level + 1}");

    public int GetDroppableRescueeAmount() => Math.Min(Math.Min(Held, RescueesNeededForLevelUp), LeaveRescueesCommand.MaxRescueeAmount);

    public bool AbleToUpgrade(int withAddedRescuees) => Next != null && withAddedRescuees >= RescueesNeededForLevelUp;

    public UpgradeMode GetUpgradeMode(int withAddedRescuees) =>
        withAddedRescuees == 0 ? UpgradeMode.BuyWithHC : AbleToUpgrade(withAddedRescuees) ? UpgradeMode.DropAndUpgrade : UpgradeMode.DropOnly;

    public bool TryToGetGacha(out Gacha? gacha)
    {
        gacha = Ged.Instance.FindGacha(_safehouse.ItemId, Current.GachaLevel);
        if (gacha == null)
            s_log.Error(() => $"No Gacha was found for item id: {_safehouse.ItemId}, level: {Current.GachaLevel}");
        return gacha != null;
    }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "Close":
                _popup.BottomShelf.HideDownwards();
                break;
            case "LeaveRescuees":
                LeaveRescuees();
                break;
            case "SeeRewards" when TryToGetGacha(out var gacha):
                PopupManager.Instance.Open<DropRatesPopup>(OnTop, popup => popup.DisplayRates(gacha!.Name, gacha.Level, _player));
                break;
            case "ContributorClick":
                ShowActions((Contributor)item!);
                break;
        }
    }

    private static string GetText(string id, params object[] values) => Localization.Instance.GetText(id, values);

    private void LeaveRescuees()
    {
        var wasGovernor = IsCurrentPlayerOwner;
        var mode = GetUpgradeMode(GetDroppableRescueeAmount());
        // The house grows meanwhile.
        (var current, var next) = (Current, Next);
        if (mode == UpgradeMode.BuyWithHC)
        {
            if (next != null)
                OpenSafehouseUpgrade(current, next, upgradeWithHC: true, wasGovernor);
        }
        else
        {
            _controller?.LeaveRescueesTo(_safehouse, _regionId, () =>
            {
                if (mode == UpgradeMode.DropAndUpgrade)
                    OpenSafehouseUpgrade(current, next!, upgradeWithHC: false, wasGovernor);
                else
                    ShowReward(wasGovernor);
            });
        }

        StoryManager.Instance.Event(GameEvent.LeaveRescuees, null);
    }

    private void OpenSafehouseUpgrade(SafehouseUpgrade current, SafehouseUpgrade next, bool upgradeWithHC, bool wasGovernor)
    {
        int level = int.Parse(current.Id, System.Globalization.CultureInfo.InvariantCulture), cost = HCNeededForUpgrade;
        PopupManager.Instance.Open<SafehouseLevelUpPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
        {
            popup.Initialize(
                _controller?.SessionState, SafehouseItemId, current, next, upgradeWithHC, cost, _player.GetItemAmount(CurrencyHelpers.HardCurrency),
                upgradeWithHC ? () => Buy(level + 1, cost) : () =>
                {
                    PopupManager.Instance.Close<SafehouseLevelUpPopup>();
                    ShowReward(wasGovernor);
                });
            popup.StartRoutine(ShowContributors(popup, level, isComplete: upgradeWithHC));
        });
    }

    private void Buy(int targetLevel, int cost)
    {
        if (_player.GetItemAmount(CurrencyHelpers.HardCurrency) < cost)
        {
            ShopUtil.OpenOutOfCurrencyPopup(CurrencyHelpers.HardCurrency, withGoShop: true);
            return;
        }

        PopupManager.Instance.Open<GenericConfirmationPopup>(OnTop, popup => popup.Show(
            GetText("GenericConfirmationPopup.Yes"), GetText("GenericConfirmationPopup.No"),
            GetText("Safehouse.UpgradeWithHardCurrencyConfirmation.Message", cost, TextHelpers.WithinSentence(GetText(CurrencyHelpers.HardCurrency + ".Name"))),
            GetText("Safehouse.UpgradeWithHardCurrencyConfirmation.Title"),
            accepted =>
            {
                // What the map refuses hasn't happened.
                if (accepted && _controller?.UpgradeSafehouse(_safehouse, _regionId, targetLevel) == true)
                    PopupManager.Instance.Close<SafehouseLevelUpPopup>();
            },
            hideNoButton: false, isPaid: true));
    }

    private void ShowReward(bool wasGovernor) => PopupManager.Instance.Open<RewardPopup>(OnTop, popup =>
    {
        popup.Initialize(_pipeline, _player, () => OnRewardsPopupClose(wasGovernor), RewardPopupType.Basic, collectAllRewards: false);
        popup.OpenOnArrival();
    });

    private void OnRewardsPopupClose(bool wasGovernor)
    {
        CheckPlayerBecameGovernor(wasGovernor);
        PopupManager.Instance.GetFromCache<MainHUD>()?.ToggleTopHUD(showCurrencies: true, showSurvivorCounter: true, isPvp: false);
    }

    private void CheckPlayerBecameGovernor(bool wasGovernor)
    {
        RefreshContributorList();
        if (!IsCurrentPlayerOwner || wasGovernor || StoryManager.Instance.IsRigged(RiggedFeature.TutorialSafehouse))
            return;
        var bonus = (int)MathF.Round((float)Current.InboxGovernorBonus * 100);
        PopupManager.Instance.Open<GenericConfirmationPopup>(OnTop, popup => popup.Show(
            GetText("Safehouse.BecameGovernorPopup.ButtonText"), "", GetText("Safehouse.BecameGovernorPopup.Message", bonus),
            GetText("Safehouse.BecameGovernorPopup.Title"), null, hideNoButton: true));
    }
}
