using System.Globalization;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>Shows how much the player has of one thing.</summary>
public sealed class CurrencyHUD : SceneComponent
{
    private ItemModel? _item;

    public string CurrencyId { get; set; } = "";

    public UiText Amount { get; set; } = null!;

    public void Init(PlayerModel player)
    {
        Follow(player.GetItem(CurrencyId));
        Refresh();
    }

    protected override void OnDestroy() => Follow(null);

    private void Follow(ItemModel? item)
    {
        if (_item != null)
            _item.AmountChanged -= OnAmountChanged;

        _item = item;
        if (item != null)
            item.AmountChanged += OnAmountChanged;
    }

    private void OnAmountChanged(ItemModel item, int amount) => Refresh();

    private void Refresh() => Amount.Text = (_item?.Amount ?? 0).ToString("N0", CultureInfo.InvariantCulture);
}
