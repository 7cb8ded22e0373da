namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>
/// One card of a reward. Once it is dealt it moves by itself: to its place, before the player's eyes and back, round to its
/// face, and in the end to where the thing on it belongs.
/// </summary>
public sealed partial class GachaCardBehaviour : UiComponent, IPointerPress, IPointerClick, IPointerDrag
{
    private const float SecondsToAppear = 0.4f, SecondsToPlace = 1.5f, WayToFocus = 0.75f;

    /// <summary>How much of the way is left after a thirtieth of a second.</summary>
    private const float Viscosity = 0.85f;

    private IGachaCardManager _gachaManager = null!;
    private CardPlace _basePlace, _targetPlace, _place;
    private float _animationTimer;
    private ItemRarity _rarity;

    public GachaCardVariant Card { get; set; } = null!;

    /// <summary>How large a card is that the player looks at.</summary>
    public float FocusedScale { get; set; } = 1;

    public string ItemId { get; private set; } = "";
    public ItemCategory Category { get; private set; }
    public GachaVariant Variant { get; private set; }
    public CardPhase Phase { get; private set; }
    public RewardViewModel.RewardInfo RewardInfo { get; private set; } = null!;

    /// <summary>How long the card waits until it shows up, in seconds.</summary>
    public float PrerollTimer { get; set; }

    /// <summary>Only cards can be raised; other things can't.</summary>
    public bool IsUpgradeable => Category == ItemCategory.Collectible;

    /// <param name="spawnPlace">Where the card comes from.</param>
    public void InitAsRewardCard(IGachaCardManager system, ItemViewModel item, RewardViewModel.RewardInfo rewardInfo, CardPlace basePlace, CardPlace spawnPlace)
    {
        Init(system, item, rewardInfo, basePlace, spawnPlace, GachaVariant.Reward);
        Phase = CardPhase.Undefined;
    }

    /// <summary>A card in the chest sets out.</summary>
    public void Spawn()
    {
        if (Phase == CardPhase.Undefined)
            Phase = CardPhase.SpawnCards;
    }

    public void Focus()
    {
        if (Phase != CardPhase.Interactive || IsFocused)
            return;
        IsFocused = true;
        // Not in the middle, where it would keep the next card from being tapped.
        _targetPlace = new CardPlace(_basePlace.Position * WayToFocus, FocusedScale);
        _gachaManager.FocusCallback(this, true);
        Reveal();
    }

    public void UnFocus()
    {
        if (!IsFocused)
            return;
        IsFocused = false;
        if (Phase != CardPhase.Dismissed)
            _targetPlace = _basePlace;
        _gachaManager.FocusCallback(this, false);
    }

    protected override void OnStart() => Card.CardDetailsButton.Clicked.Listen(ShowDetails);

    protected override void OnFrame()
    {
        var delta = World.Clock.UnscaledDelta;
        if (Phase == CardPhase.Undefined)
            return;
        if (Phase != CardPhase.Dismissed)
            HoldCounter();
        PrerollTimer -= delta;
        if (PrerollTimer > 0)
            return;
        Owner.Get<UiGroup>()!.Alpha = 1;
        SpreadParticles(delta);
        if (Phase == CardPhase.SpawnCards)
        {
            _animationTimer += delta;
            // Ever faster; the last bit of the way it goes as a card that already lies there.
            Lie(CardPlace.Lerp(_targetPlace, _place, MathF.Pow(1 - float.Min(_animationTimer / SecondsToPlace, 1), 30 * delta)));
            if (_animationTimer >= SecondsToAppear)
                Phase = CardPhase.Interactive;
        }
        else if (_place != _targetPlace && Phase == CardPhase.Interactive)
        {
            var place = CardPlace.Lerp(_targetPlace, _place, MathF.Pow(Viscosity, 30 * delta));
            Lie(Vector2.Distance(place.Position, _targetPlace.Position) < 0.5f ? _targetPlace : place);
        }
    }

    private void Init(IGachaCardManager system, ItemViewModel item, RewardViewModel.RewardInfo rewardInfo, CardPlace basePlace, CardPlace spawnPlace, GachaVariant variant)
    {
        (_gachaManager, RewardInfo, Variant) = (system, rewardInfo, variant);
        (ItemId, Category, _rarity) = (item.Id, item.ItemDef.Category, item.Rarity);
        _basePlace = _targetPlace = basePlace;
        Lie(spawnPlace);
        // The card is there, so that its bindings work, but nobody sees it yet.
        Owner.Get<UiGroup>()!.Alpha = 0;
        ShowAmounts();
        Turn(_revealed = variant != GachaVariant.Reward);
    }

    private void Lie(CardPlace place)
    {
        _place = place;
        Rect.AnchoredPosition = place.Position;
        Transform.LocalScale = new Vector3(place.Scale, place.Scale, 1);
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(place.Turn));
    }
}
