namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>The house as it is and as it will be, before somebody extends it.</summary>
public sealed class SafehouseLevelUpPopup : PopupBase
{
    private SafehouseLevelUpViewModel _viewModel = null!;
    private Action? _onLevelUp;

    public MviController Controller { get; set; } = null!;

    /// <param name="mapSessionState">Knows whether the house is being extended already.</param>
    /// <param name="safehouseItemId">Its kind.</param>
    /// <param name="currentUpgrade">The level that is complete or to be paid for.</param>
    /// <param name="nextUpgrade">The level to come.</param>
    /// <param name="upgradeWithGold">Whether it is paid for.</param>
    /// <param name="upgradeCost">The price in hard currency.</param>
    /// <param name="playerHC">What the player has of it.</param>
    /// <param name="onLevelUp">What the button does.</param>
    public void Initialize(
        MapSessionState? mapSessionState, string safehouseItemId, SafehouseUpgrade currentUpgrade, SafehouseUpgrade nextUpgrade, bool upgradeWithGold,
        int upgradeCost, int playerHC, Action onLevelUp)
    {
        _onLevelUp = onLevelUp;
        _viewModel = new SafehouseLevelUpViewModel(mapSessionState, safehouseItemId, currentUpgrade, nextUpgrade, upgradeWithGold, upgradeCost, playerHC);
        Controller.Bind(_viewModel);
    }

    public void SetContributors(SafehouseViewModel.Contributor? topContributor, int totalContributors) => _viewModel.SetContributors(topContributor, totalContributors);

    public void OnLevelUpClick() => _onLevelUp?.Invoke();

    public void OnCancelClick() => PopupManager.Instance.Close(this);
}
