namespace Ashmere.UX;

/// <summary>One thing that is new. At most one of its contents is set, besides the quests.</summary>
public sealed class CarouselFeedItemViewModel(string id, AshCarouselFeedItemTemplate template, QuestsAndBattlePassController questsAndBattlePassController)
{
    public string Id { get; } = id;

    public int Index { get; set; }

    public int MaxIndex { get; set; }

    /// <summary>The player looks at it.</summary>
    public bool Selected { get; set; }

    public CarouselFeedItemViewModel Definition => this;

    public SceneObject Button => template.ButtonTemplate;

    /// <summary>Null for what leads elsewhere at once.</summary>
    public SceneObject? Content => template.ContentTemplate;

    public ShopProductViewModel? ShopPromo { get; init; }

    public PromoButtonViewModel? PromoButton => field ??= ShopPromo?.GetPromoItem() is { } promo ? new PromoButtonViewModel("PromoIcon-" + promo.ShopProductId) : null;

    public NewsViewModel? News { get; init; }

    public QuestsAndBattlePassFeedViewModel Quests { get; } = new(questsAndBattlePassController);

    public StorylineFeedViewModel? Storyline { get; init; }

    public PlayerSupportViewModel? Support { get; init; }

    /// <summary>Its panel begins with a picture.</summary>
    public bool HasPicture => ShopPromo != null || News is { HasLargeImage: true };

    /// <summary>What a tap does instead of opening the panel.</summary>
    public Action? CustomAction { get; init; }
}
