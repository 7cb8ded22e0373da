namespace Ashmere.UX.ViewModel.Tournament;

using Ashmere.Client;

public enum TournamentRewardType : byte
{
    Consolation = 0,
    Promotion = 1,
    Final = 2,
}

/// <summary>A chest that the player could win, and what he would find in it.</summary>
public sealed class TournamentRewardViewModel : ViewModelBase
{
    /// <param name="gacha">The chest.</param>
    /// <param name="player">Who would get it.</param>
    /// <param name="publicId">His id.</param>
    /// <param name="context">The round that he plays.</param>
    /// <param name="time">Now.</param>
    /// <param name="rewardDescription">What it takes.</param>
    /// <param name="type">When it is given.</param>
    /// <param name="divisionIndex">That of the division whose chest it is.</param>
    /// <param name="index">The place among the final ones, from 0; −1 for others.</param>
    public TournamentRewardViewModel(
        Gacha gacha, PlayerModel player, Guid publicId, TournamentLeaderboardPath context, long time, string rewardDescription, TournamentRewardType type,
        int divisionIndex, int index = -1)
    {
        (RewardDescription, Type, DivisionIndex) = (rewardDescription, type, divisionIndex);
        GachaIcon = SpriteDefinitions.Instance.Get(gacha.ChestObject);
        IndexRoman = index < 0 ? "" : MathHelper.ToRomanNotation(index + 1);
        CustomBackgroundSprite = TournamentAssetHolder.Instance.GetRankStyle(index + 1) is { CustomRewardBackgroundId: { Length: > 0 } background }
            ? SpriteDefinitions.Instance.Get(background)
            : null;
        var seed = TournamentExtensions.GenerateTournamentGachaSeed(publicId, context, gacha.Name);
        var preview = new GachaGenerator(Ged.Instance, gacha.Name, gacha.Level, player, seed, time, GachaSource.Tournament, 1, 1, 1, 1, null, time)
            .GetGachaNoCombineGuaranteedItemsSimulated();
        var items = new List<TournamentRewardItemViewModel>();
        foreach ((var rarity, var amount) in (ReadOnlySpan<(ItemRarity, int)>)[
            (ItemRarity.Common, gacha.GuaranteedCommon), (ItemRarity.Rare, gacha.GuaranteedRare), (ItemRarity.Epic, gacha.GuaranteedEpic),
            (ItemRarity.Legendary, gacha.GuaranteedLegendary)])
        {
            if (amount > 0 && Ged.Instance.All<Item>().FirstOrDefault(item => item.Category == ItemCategory.Collectible && item.Rarity == rarity) is { } any)
                items.Add(new TournamentRewardItemViewModel(new ItemModel { Id = any.Id }, isGuaranteed: false, amount));
        }

        foreach ((var i, var item) in preview.Items.Index())
        {
            if (preview.ItemsMetadata[i].IsDropItem)
                items.Add(new TournamentRewardItemViewModel(item, isGuaranteed: true, item.Amount));
        }

        Items = [.. items.OrderBy(item => item.IsGuaranteed).ThenBy(item => item.IsGuaranteed && item.IsCard).ThenByDescending(item => item.Rarity)];
    }

    public List<TournamentRewardItemViewModel> Items { get; }
    public TournamentRewardType Type { get; }
    public bool IsPromotion => Type == TournamentRewardType.Promotion;
    public int DivisionIndex { get; }

    /// <summary>Where the promoted ones go, for the sign of the division.</summary>
    public int UpperDivisionIndex => DivisionIndex + 1;

    public string IndexRoman { get; }
    public Sprite? CustomBackgroundSprite { get; }
    public bool HasCustomBackground => CustomBackgroundSprite != null;
    public Sprite? GachaIcon { get; }
    public string RewardDescription { get; }
}
