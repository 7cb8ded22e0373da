namespace Ashmere.Model.Content;

using Vexo.Sdk;

/// <summary>
/// Rolls one reward for one player. The same player, definition, seed and time give the same reward everywhere, so
/// the number and the order of the draws are part of the rules.
/// </summary>
/// <param name="differentMultiplier">Scales how many different cards the reward holds.</param>
/// <param name="log">Hears of rewards that can't be rolled.</param>
/// <param name="intendedGivenTime">From when the life of the items is counted; 0 for <paramref name="time"/>.</param>
public sealed class GachaGenerator(
    Ged ged,
    string gachaName,
    int gachaLevel,
    PlayerModel player,
    int seed,
    long time,
    GachaSource source,
    int amountMultiplier,
    int differentMultiplier,
    int lootListItemCountMultiplier,
    int dropItemAmountMultiplier,
    ILoggingService? log,
    long intendedGivenTime)
{
    private const int MaxSubstitutions = 100;

    private static readonly ItemRarity[] s_rarities =
        [ItemRarity.Common, ItemRarity.Rare, ItemRarity.Epic, ItemRarity.Legendary];

    private readonly RandomModel _random = new(seed);
    private string _gachaName = gachaName;
    private int _gachaLevel = gachaLevel;
    private bool _isUsed;

    /// <summary>The reward to be given. Empty when it can't be rolled.</summary>
    public GachaModel GetGacha() => Generate(player.DiminishingReturns, false);

    /// <summary>The same as a preview: the player stays as is.</summary>
    public GachaModel GetGachaSimulated() => Generate(new DiminishingReturnsModel(player.DiminishingReturns), false);

    /// <summary>The reward to be given, with the items that the reward always holds apart from those drawn by chance.</summary>
    public GachaModel GetGachaNoCombineGuaranteedItems() => Generate(player.DiminishingReturns, true);

    /// <summary>That as a preview.</summary>
    public GachaModel GetGachaNoCombineGuaranteedItemsSimulated() =>
        Generate(new DiminishingReturnsModel(player.DiminishingReturns), true);

    /// <summary>Whether the reward is defined for exactly that level.</summary>
    public bool IsGachaAvailable() => ged.FindGacha(_gachaName, _gachaLevel) != null;

    /// <summary>How likely the reward holds a card of each rarity.</summary>
    public Dictionary<ItemRarity, double> GetRarityProbabilities()
    {
        Use();
        var definition = GetDefinition();
        var candidates = GetItemsOfTags(definition.Tags, player.Level, ged, player);
        var available = Array.FindAll(s_rarities, rarity => candidates.Exists(item => item.Rarity == rarity));
        var certain = Array.FindAll(available, rarity => GetGuaranteedAmount(definition, rarity) > 0);
        var draws = definition.Different - certain.Length;
        var sum = available.Sum(rarity => (double)GetCardTypeWeight(definition, rarity));
        return s_rarities.ToDictionary(
            rarity => rarity,
            rarity => certain.Contains(rarity) ? 1
                : draws == 0 || sum == 0 || !available.Contains(rarity) ? 0
                : 1 - Math.Pow((sum - GetCardTypeWeight(definition, rarity)) / sum, draws));
    }

    public int GetGuaranteedAmount(ItemRarity rarity) => GetGuaranteedAmount(GetDefinition(), rarity);

    public int GetCardTypeWeight(ItemRarity rarity) => GetCardTypeWeight(GetDefinition(), rarity);

    public int GetCardInstanceWeight(ItemRarity rarity) => GetCardInstanceWeight(GetDefinition(), rarity);

    public static int GetGuaranteedAmount(Gacha gacha, ItemRarity rarity) => rarity switch
    {
        ItemRarity.Common => gacha.GuaranteedCommon,
        ItemRarity.Rare => gacha.GuaranteedRare,
        ItemRarity.Epic => gacha.GuaranteedEpic,
        ItemRarity.Legendary => gacha.GuaranteedLegendary,
        _ => throw UnknownRarity(rarity),
    };

    /// <summary>The items with one of the tags that the player can get.</summary>
    public static List<Item> GetItemsOfTags(string tags, int playerLevelRestriction, Ged ged, PlayerModel player)
    {
        var items = new List<Item>();
        HashSet<string>? ownedIds = null;
        foreach (var item in ged.Item ?? [])
            if (TagHelpers.FitsTag(tags, item.Tags)
                && (item.UnlockLevel <= playerLevelRestriction || (ownedIds ??= player.GetItemIds(true)).Contains(item.Id)))
                items.Add(item);
        return items;
    }

    /// <summary>What the player gets for a card that he needs no more.</summary>
    public static int GetSoftCurrencyEquivalent(Ged ged, ItemRarity rarity) => ged.GetConfig<int>($"Gacha.SoftCurrencyEquivalent.{rarity}");

    private GachaModel Generate(DiminishingReturnsModel diminishingReturns, bool keepDropItems)
    {
        Use();
        var givenTime = intendedGivenTime == 0 ? time : intendedGivenTime;
        try
        {
            diminishingReturns.Refresh(time, ged);
            Substitute(diminishingReturns);
            var definition = GetDefinition();
            var gacha = new GachaModel(_gachaName, _gachaLevel, source, givenTime, false);
            RandomizeItems(definition, gacha.Items);
            AddLoot(definition, gacha.Items);
            var drawnCount = gacha.Items.Count;
            foreach (var drop in definition.DropItem ?? [])
                gacha.Items.Add(new ItemModel { Id = drop.Item.Id, Amount = drop.Amount * dropItemAmountMultiplier });

            // A reward of things that the player has enough of doesn't count.
            if (definition.GachaCollectCount >= 1 && !gacha.Items.TrueForAll(IsAtCap))
                diminishingReturns.AddGacha(definition.DiminishGroup ?? "", time, ged);

            if (keepDropItems)
            {
                gacha.ItemsMetadata.AddRange(gacha.Items.Select((_, i) => new ItemMetadata(i >= drawnCount)));
                gacha.CombineSameItemsExceptGuranteedItems();
                ReplaceMaxedOutItemsWithSoftCurrency(gacha, player, ged);
            }
            else
            {
                ReplaceMaxedOutItemsWithSoftCurrency(gacha, player, ged);
                gacha.CombineSameItems();
            }
            return gacha;
        }
        catch (Exception exception)
        {
            log?.Warn(() =>
                $"Exception while generating gacha (name {_gachaName}, level {_gachaLevel}, seed {seed}, time {time}). "
                + $"Falling back to empty results. Error details: {exception}");
            return new GachaModel(_gachaName, _gachaLevel, source, givenTime, false);
        }
    }

    private void Use()
    {
        if (_isUsed)
            throw new InvalidOperationException("GachaGenerator instances are single-use only. Create a new instance.");
        _isUsed = true;
    }

    /// <summary>Moves on to the lesser reward while the player got the present one too often.</summary>
    private void Substitute(DiminishingReturnsModel diminishingReturns)
    {
        for (var count = 1; !diminishingReturns.CanCollectGacha(_gachaName, _gachaLevel, ged); count++)
        {
            if (GetDefinition().DiminshingReturnsSubstitute is not { } substitute)
                return;
            if (count == MaxSubstitutions)
                throw new Exception("Too many diminishing returns iterations");
            (_gachaName, _gachaLevel) = (substitute.Name, substitute.Level);
        }
    }

    /// <summary>The definition for the highest level that isn't above the wanted one.</summary>
    private Gacha GetDefinition()
    {
        Gacha? best = null;
        foreach (var row in ged.Gacha ?? [])
            if (row.Level <= _gachaLevel && (best == null || row.Level > best.Level) && row.Name == _gachaName)
                best = row;
        return best
            ?? throw new InvalidOperationException($"Unable to find gacha {_gachaName} for level {_gachaLevel} or lower");
    }

    private void RandomizeItems(Gacha definition, List<ItemModel> items)
    {
        var typesLeft = definition.Different * differentMultiplier;
        if (typesLeft == 0)
            return;

        var cardsLeft = definition.Amount * amountMultiplier;
        var candidates = GetItemsOfTags(definition.Tags, player.Level, ged, player);
        var selectors = new List<CardSelector>();
        foreach (var rarity in s_rarities)
        {
            var selector = new CardSelector
            {
                Rarity = rarity,
                Weight = GetCardTypeWeight(definition, rarity),
                CardAmount = GetGuaranteedAmount(definition, rarity),
                CandidateItems = candidates.FindAll(item => item.Rarity == rarity),
            };
            selectors.Add(selector);
            if (selector.CardAmount > 0 && selector.CandidateItems.Count > 0)
            {
                selector.CardTypeAmount = 1;
                cardsLeft -= selector.CardAmount;
                typesLeft--;
            }
        }

        // New cards, each of a new type.
        var typeWeights = selectors.ConvertAll(selector => selector.HasMoreTypes ? selector.Weight : 0);
        for (; cardsLeft > 0 && typesLeft > 0 && typeWeights.Exists(weight => weight > 0); cardsLeft--, typesLeft--)
        {
            var index = _random.WeightedNext(typeWeights);
            selectors[index].CardTypeAmount++;
            selectors[index].CardAmount++;
            if (!selectors[index].HasMoreTypes)
                typeWeights[index] = 0;
        }

        // More types among the cards that are there already.
        for (; typesLeft > 0; typesLeft--)
        {
            for (var i = 0; i < selectors.Count; i++)
                if (!selectors[i].HasMoreTypes || selectors[i].CardTypeAmount == selectors[i].CardAmount)
                    typeWeights[i] = 0;
            if (typeWeights.TrueForAll(weight => weight == 0))
                break;
            selectors[_random.WeightedNext(typeWeights)].CardTypeAmount++;
        }

        // More cards of the types that are there already.
        var cardWeights = selectors.ConvertAll(
            selector => selector.CardTypeAmount == 0 ? 0 : GetCardInstanceWeight(definition, selector.Rarity));
        for (; cardsLeft > 0; cardsLeft--)
            selectors[_random.WeightedNext(cardWeights)].CardAmount++;

        foreach (var selector in selectors)
            if (selector.CandidateItems.Count > 0 && selector.CardTypeAmount > 0)
                AddCards(selector, items);
    }

    private void AddCards(CardSelector selector, List<ItemModel> items)
    {
        var candidates = selector.CandidateItems;
        for (var count = candidates.Count; count >= 2; count--)
        {
            var index = _random.Next(count);
            (candidates[index], candidates[count - 1]) = (candidates[count - 1], candidates[index]);
        }

        var first = items.Count;
        foreach (var candidate in candidates.Take(selector.CardTypeAmount))
            items.Add(new ItemModel { Id = candidate.Id, Amount = 1 });
        for (var extra = selector.CardAmount - selector.CardTypeAmount; extra > 0; extra--)
            items[first + _random.Next(items.Count - first)].Amount++;
    }

    private void AddLoot(Gacha definition, List<ItemModel> items)
    {
        foreach (var loot in definition.Loot ?? [])
        {
            var row = PickLoot(loot.ListId);
            if (!string.IsNullOrEmpty(row?.ResultList))
                row = PickLoot(row.ResultList);
            if (row != null)
                for (var i = 0; i < lootListItemCountMultiplier; i++)
                    items.Add(new ItemModel { Id = row.ResultItem!.Id, Amount = row.Count });
        }
    }

    private LootList? PickLoot(string listId)
    {
        var rows = ged.Where<LootList>(row =>
            row.Name == listId && row.UnlockLevel <= player.Level && (row.LockLevel == 0 || row.LockLevel > player.Level));
        return rows.Count == 0 ? null : rows[_random.WeightedNext(rows.ConvertAll(row => row.Weight))];
    }

    private bool IsAtCap(ItemModel item)
    {
        var cap = player.GetItemCap(item.Id, ged, source, false);
        return cap >= 1 && player.GetItem(item.Id)?.Amount >= cap;
    }

    /// <summary>Cards that the player needs no more are paid for.</summary>
    internal static void ReplaceMaxedOutItemsWithSoftCurrency(GachaModel gacha, PlayerModel player, Ged ged)
    {
        var payment = 0;
        ItemModel? softCurrency = null;
        foreach (var item in gacha.Items)
        {
            if (item.Id == CurrencyHelpers.SoftCurrency)
                softCurrency = item;
            var row = ged.Get<Item>(item.Id);
            if (row.Category != ItemCategory.Collectible)
                continue;

            var held = player.GetItem(item.Id);
            var allowance = Math.Max(0, UpgradeItemHelpers.GetCardsForFullUpgrade(ged, row, held?.Level ?? 0) - (held?.Amount ?? 0));
            if (item.Amount <= allowance)
                continue;
            payment += (item.Amount - allowance) * GetSoftCurrencyEquivalent(ged, row.Rarity);
            item.Amount = allowance;
            gacha.AddMaxedOutItemId(item.Id);
        }

        for (var i = gacha.Items.Count - 1; i >= 0; i--)
            if (gacha.Items[i].Amount < 1)
                gacha.RemoveItemAt(i);
        if (payment == 0)
            return;
        if (softCurrency != null && gacha.Items.Contains(softCurrency))
            softCurrency.Amount += payment;
        else
            gacha.Items.Add(new ItemModel { Id = CurrencyHelpers.SoftCurrency, Amount = payment });
    }

    private static int GetCardTypeWeight(Gacha gacha, ItemRarity rarity) => rarity switch
    {
        ItemRarity.Common => gacha.WeightCommon,
        ItemRarity.Rare => gacha.WeightRare,
        ItemRarity.Epic => gacha.WeightEpic,
        ItemRarity.Legendary => gacha.WeightLegendary,
        _ => throw UnknownRarity(rarity),
    };

    private static int GetCardInstanceWeight(Gacha gacha, ItemRarity rarity) => rarity switch
    {
        ItemRarity.Common => gacha.CardWeightCommon,
        ItemRarity.Rare => gacha.CardWeightRare,
        ItemRarity.Epic => gacha.CardWeightEpic,
        ItemRarity.Legendary => gacha.CardWeightLegendary,
        _ => throw UnknownRarity(rarity),
    };

    private static Exception UnknownRarity(ItemRarity rarity) => new($"Unknown rarity {rarity}");

    /// <summary>The cards of one rarity while a reward is rolled.</summary>
    public sealed class CardSelector
    {
        public ItemRarity Rarity;
        public int Weight;

        /// <summary>How many different cards the reward gets.</summary>
        public int CardTypeAmount;

        /// <summary>How many cards it gets in all.</summary>
        public int CardAmount;

        public List<Item> CandidateItems = [];

        internal bool HasMoreTypes => CardTypeAmount < CandidateItems.Count;

        public override string ToString() =>
            $"{Rarity,-20} | w {Weight,10:f2} | cards {CardAmount,3:f0} | card types {CardTypeAmount,3:f0} | candidate items {CandidateItems.Count,4:f0}";
    }
}
