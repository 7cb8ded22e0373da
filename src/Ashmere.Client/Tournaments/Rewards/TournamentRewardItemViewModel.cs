using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>Something in a chest: a certain item, or any card of a rarity.</summary>
/// <param name="model">The item; for any card of a rarity one that stands for them.</param>
/// <param name="isGuaranteed">It is exactly this item.</param>
/// <param name="amount">How many.</param>
public sealed class TournamentRewardItemViewModel(ItemModel model, bool isGuaranteed, int amount) : ViewModelBase
{
    private readonly Item _item = Ged.Instance.Get<Item>(model.Id);

    public ItemModel ItemModel { get; } = model;
    public bool IsGuaranteed { get; } = isGuaranteed;
    public bool IsCard => _item.Category == ItemCategory.Collectible;
    public ItemRarity Rarity => _item.Rarity;
    public string Amount { get; } = $"×{amount}";
    public string Name => IsGuaranteed || !IsCard ? Localization.Instance.GetUnformattedText($"{ItemModel.Id}.Name") : Localization.Instance.GetUnformattedText($"Any{Rarity}Card.Name");
    public Sprite? Middle => SpriteDefinitions.Instance.Get(IsGuaranteed || !IsCard ? ItemModel.Id : $"CardBack{Rarity}");
}
