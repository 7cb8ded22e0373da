namespace Ashmere.UX;

using System.Globalization;
using Ashmere.States;
using Korvane.Sdk.Audio;

/// <summary>
/// Shows how much the player has of one thing. What he gains is counted up, and can be held back until it has flown here.
/// </summary>
public sealed class CurrencyHUD : UiComponent
{
    /// <summary>How much of the way is left after a thirtieth of a second.</summary>
    private const float Inertia = 0.93f;
    private const float PlusRefreshSeconds = 1;
    private const float FaintPlus = 0.25f;

    private readonly CoordinateTransformations _coordinates = new();
    private PlayerModel? _player;
    private CommandPipeline _pipeline = null!;
    private ItemModel? _model;
    private int _maxValue, _amountTarget;
    private float _amountDisplay;
    private double _refreshAllowedAfterTime = -1, _nextPlusRefresh;
    private bool _animateAmount;

    public string CurrencyId { get; set; } = "";

    public UiText? Amount { get; set; }

    public bool HideAmountWhenAmountIsZero { get; set; }

    /// <summary>Fills up to the cap.</summary>
    public UiShape? Gauge { get; set; }

    /// <summary>Tells when the next one comes. Hidden as long as none does.</summary>
    public UiText? Timer { get; set; }

    public bool ShowTimerOnlyWhenAmountIsZero { get; set; }

    /// <summary>Shows as soon as the shop is open to the player, and leads to where it sells this.</summary>
    public SceneObject? PlusIcon { get; set; }

    /// <summary>Something new is being counted.</summary>
    public bool IsCountingUp => _animateAmount && !IsPaused && _amountDisplay < _amountTarget;

    private bool IsShopOpen => _player != null && FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.UnlockShop);

    private bool IsPaused => World.Clock.UnscaledTime <= _refreshAllowedAfterTime;

    public void Init(PlayerModel player, CommandPipeline pipeline)
    {
        Follow(null);
        (_player, _pipeline) = (player, pipeline);
        player.ItemAdded += OnItemAdded;
        player.ItemUpgraded += OnItemUpgraded;
        Amount?.Text = "0";
        Gauge?.FillAmount = 0;
        if (player.GetItem(CurrencyId) is not { } item)
            return;
        // What is there from the start needs no counting.
        _amountDisplay = item.Amount;
        OnItemAdded(item);
    }

    /// <summary>Shows a number that isn't in the inventory.</summary>
    /// <param name="maxValue">Below 1 for none.</param>
    public void Refresh(int value, int maxValue)
    {
        (_amountTarget, _maxValue, _animateAmount) = (value, maxValue, true);
        AnimateDisplay();
    }

    /// <summary>As the language does that has just been chosen.</summary>
    public void WriteAnew() => Refresh(_amountTarget, _maxValue);

    /// <summary>Keeps the number still for a while.</summary>
    public void PauseRefreshing(float pauseSeconds) => _refreshAllowedAfterTime = World.Clock.UnscaledTime + pauseSeconds;

    /// <summary>Tells what it is for, as long as there is no shop to get more of it.</summary>
    public void OnClick()
    {
        if (IsShopOpen)
            OnClickOpenShopSection();
        else
            Note($"{CurrencyId}.TooltipText");
    }

    public void OnClickOpenShopSection()
    {
        if (!IsShopOpen || Ged.Instance.GetConfig<string>($"Shop.{CurrencyId}SectionName") is not { Length: > 0 })
            return;
        // Lessons that go on elsewhere would keep the player in the shop.
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.NavigateToShop, true))
        {
            MapHUD.RefuseShop();
            return;
        }

        if (ShopUtil.FindSection(CurrencyId) == null)
        {
            Note("Shop.LookIntoChests");
            return;
        }

        MapViewState.KeepMapVisibleOnExit = false;
        ShopUtil.AimAt(CurrencyId);
        if (!PopupManager.Instance.IsOpen<ShopPopup>())
            StateManager.Instance.ApplyStateTransition("shop");
    }

    /// <summary>Where loot flies to.</summary>
    public Vector2 GetRewardHUDViewportPos() => _coordinates.GetViewportPoint(Rect, Owner.GetAbove<Canvas>()!, 0.2f, 0.5f);

    protected override void OnDestroy() => Follow(null);

    protected override void OnFrame()
    {
        if (Timer != null && _player != null)
            ShowTimer(Timer);
        if (PlusIcon != null && World.Clock.UnscaledTime >= _nextPlusRefresh)
        {
            PlusIcon.Active = IsShopOpen;
            // As faint as the shop's tab, which opens later than that.
            PlusIcon.Get<UiGroup>()?.Alpha = MapHUD.IsUnlocked(GameFeature.NavigateToShop) ? 1 : FaintPlus;
            _nextPlusRefresh = World.Clock.UnscaledTime + PlusRefreshSeconds;
        }

        AnimateDisplay();
    }

    private static void Note(string textId) =>
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostNote(Localization.Instance.GetText(textId)));

    private void Follow(ItemModel? item)
    {
        if (_model != null)
            _model.AmountChanged -= OnCurrencyItemChanged;
        _model = item;
        if (item != null)
            item.AmountChanged += OnCurrencyItemChanged;
        else if (_player != null)
        {
            _player.ItemAdded -= OnItemAdded;
            _player.ItemUpgraded -= OnItemUpgraded;
        }
    }

    private void OnItemAdded(ItemModel item)
    {
        if (item.Id == CurrencyId)
            Follow(item);
        UpdateMaxValue();
    }

    private void OnItemUpgraded(ItemModel item) => UpdateMaxValue();

    private void OnCurrencyItemChanged(ItemModel item, int amount)
    {
        // Energy comes by itself, and what flies here is heard when it arrives.
        if (Timer == null && !IsPaused && AtWork)
            AudioEventManager.Instance.PlayEvent(Math.Abs(amount) switch { < 20 => "UI/CoinsFew", < 200 => "UI/Coins", _ => "UI/CoinsMany" });
        Refresh(item.Amount, _maxValue);
    }

    /// <summary>A new or better perk may raise the cap.</summary>
    private void UpdateMaxValue()
    {
        if (_model != null)
            Refresh(_model.Amount, _player!.GetItemSoftCap(CurrencyId, Ged.Instance));
    }

    private void AnimateDisplay()
    {
        if (!_animateAmount || IsPaused)
            return;
        var rest = MathF.Pow(Inertia, World.Clock.UnscaledDelta * 30);
        _amountDisplay = _amountDisplay < _amountTarget ? float.Lerp(_amountTarget, _amountDisplay, rest) : _amountTarget;
        var shown = (int)MathF.Round(_amountDisplay);
        if (shown == _amountTarget)
            (_amountDisplay, _animateAmount) = (_amountTarget, false);
        if (_maxValue > 0)
            Gauge?.FillAmount = (float)shown / _maxValue;
        if (Amount == null)
            return;
        Amount.Owner.Active = shown != 0 || !HideAmountWhenAmountIsZero;
        Amount.Text = _maxValue < 1 ? TextHelpers.Prettify(shown)
            : shown > _maxValue ? $"<mark=#D6000060>{shown}</mark>/{_maxValue}"
            : $"{shown}/{_maxValue}";
    }

    private void ShowTimer(UiText timer)
    {
        var isGrowing = _model != null && _model.Amount < _maxValue;
        timer.Owner.Parent!.Active = isGrowing && (_amountDisplay <= 0 || !ShowTimerOnlyWhenAmountIsZero);
        if (!isGrowing)
            return;
        var interval = Ged.Instance.GetPlayerLevel(_player!.Level).EnergyRegenerationInterval;
        var left = long.Clamp(_player.EnergyRegeneratedTimestamp + interval - _pipeline.Time, 0, interval);
        if (left == 0)
            _pipeline.ExecuteCommand(new RegenerateEnergyCommand(_player));
        timer.Text = GetTimerText(left);
    }

    private static string GetTimerText(long milliseconds) =>
        string.Create(CultureInfo.InvariantCulture, $"{milliseconds / 60000}:{milliseconds % 60000 / 1000:00}");
}
