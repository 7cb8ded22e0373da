namespace Ashmere.UX;

using Ashmere.UX.MVI;
using Ashmere.UX.ViewModel;

/// <summary>The back of a card that isn't loaded yet.</summary>
public sealed class CollectionCardPlaceholder : MviLazyRepeaterItem
{
    private static int s_referenceCount;
    private static Sprite?[]? s_references;

    private float _defaultUnavailableAlpha;

    public UiImage Back { get; set; } = null!;
    public UiGraphic Unavailable { get; set; } = null!;

    public override void Initialize(UiRect parent)
    {
        base.Initialize(parent);
        _defaultUnavailableAlpha = Unavailable.Color.A;
        if (s_referenceCount++ == 0)
            s_references =
            [
                .. Enum.GetValues<ItemRarity>().Where(rarity => rarity >= 0).Select(rarity => SpriteDefinitions.Instance.Get($"CardBack{rarity}", SpriteCategory.UserDefined))
            ];
    }

    public override void Attach(UiRect anchor, object? bindingContext)
    {
        var card = (ItemViewModel)bindingContext!;
        Back.Sprite = s_references![(int)card.Rarity];
        Unavailable.Color = Unavailable.Color.WithAlpha(card.Unavailable ? _defaultUnavailableAlpha : 0);
        base.Attach(anchor, bindingContext);
    }

    protected override void OnDestroy()
    {
        if (--s_referenceCount == 0)
            s_references = null;
    }
}
