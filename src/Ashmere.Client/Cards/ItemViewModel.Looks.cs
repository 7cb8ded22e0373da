namespace Ashmere.UX.ViewModel;

using Ashmere.Map;
using Ashmere.UX.MVI;
using Korvane.Sdk.Math;

/// <summary>How the card looks and what marks it.</summary>
public partial class ItemViewModel
{
    public bool HasClassIcon => WeaponClass != null;
    public Sprite? ClassIcon => ClassSpriteDefinitions.Instance.Get(WeaponClass ?? "Empty");

    /// <summary>The same, and nothing for cards without a class.</summary>
    public Sprite? ClassSign => HasClassIcon ? ClassIcon : null;

    public Sprite? Icon => SpriteDefinitions.Instance.Get(Id);
    public Sprite? IconBackground => SpriteDefinitions.Instance.GetIconBackground(Id);
    public Sprite? SmallIcon => SpriteDefinitions.Instance.GetSmallIcon(Id);
    public SceneObject? Object3D => SpriteDefinitions.Instance.GetObject3D(Id);
    public bool HasIconBackground => PreferCardAppearance && IconBackground != null;
    public bool HasSmallIcon => SmallIcon != null;
    public Sprite? RarityIcon { get; set; }

    /// <summary>Off: only what is on the card shows.</summary>
    public bool PreferCardAppearance { get; set; } = true;

    public bool PreferParticles { get; set; }
    public bool UseCardAppearance => PreferCardAppearance;
    public bool Use2DCardArt => !PreferParticles;
    public MapAssetHolder.CardVisuals CardVisuals => MapAssetHolder.Instance.GetCardVisuals(ItemDef.Category, Rarity);
    public Sprite? CardFrame => CardVisuals.Border;
    public SceneObject? CardFront => CardVisuals.CardFront;
    public SceneObject? CardBack => CardVisuals.CardBack;

    public bool IsDimmed { get; set; }
    public bool IsCardSelected { get; set; }
    public Vector3 SelectedCardScale => new(IsCardSelected ? 1.1f : IsDimmed ? 0.95f : 1);
    public float SelectedCardAlpha => IsDimmed ? 0.8f : 1;
    public bool IsLocked { get; }
    public bool IsSmallCard { get; }
    public bool IsForceEquippedInfoVisible { get; private set; }
    public bool ChangeHeroIsBlocked => _isForceEquippedItem && ItemDef.Type == ItemType.Hero && !IsLocked;
    public bool ChangeWeaponIsBlocked => _isForceEquippedItem && ItemDef.Type == ItemType.Weapon && !IsLocked;
    public bool ChangeIsBlocked => ChangeHeroIsBlocked || ChangeWeaponIsBlocked;

    /// <summary>What a tournament multiplies the card's score by.</summary>
    public FixedPoint HooksValue { get; set; }

    public bool ShowActiveMultiplierIcon => HooksValue > 0;

    public bool ShowFatigue { get; set; } = true;
    public MviFatigueDisplay.FatigueInfo? Fatigue => ShowFatigue ? _fatigue : null;
    public bool IsFatigued => Fatigue is { IsFatigued: true };
    public long FatiguedUntilUtcUnixMs => _fatigue?.FatiguedUntilUtcUnixMs ?? 0;
    public string FatigueTime => DateTimeHelpers.LocalizeTime(FatiguedUntilUtcUnixMs - GetTime());

    /// <summary>A talent made this reward larger.</summary>
    public Sprite? TalentTriggeredIcon => _player.TalentBoostedGachaItems?.Contains(Id) != true ? null
        : Id == CurrencyHelpers.SoftCurrency ? SpriteDefinitions.Instance.Get("Talent.MoreSoftCurrency")
        : CurrencyHelpers.IsBuildingMaterial(Id) ? SpriteDefinitions.Instance.Get("Talent.MoreBuildMaterial") : null;

    public bool ShowTalentTriggered => TalentTriggeredIcon != null;

    /// <summary>What a lesson points at this card with.</summary>
    public SceneObject? TutorialHighlightTarget
    {
        get
        {
            var story = StoryManager.Instance;
            if (story.IsRigged(RiggedFeature.HighlightUpgradeableCards) && ReadyForUpgrade)
            {
                UpgradeItemHelpers.CanUpgrade(Ged, _player, Id, Item.Amount, Item.Level, out _, out var canUpgrade);
                if (canUpgrade)
                    return MapAssetHolder.Instance.GetTutorialHighlight(HighlightTarget.UpgradeableGachaCard);
            }

            return story.IsRigged(RiggedFeature.OnlyAllowItemWithId) && AllowedByTutorial()
                ? MapAssetHolder.Instance.GetTutorialHighlight(HighlightTarget.OwnedItemCard)
                : null;
        }
    }

    public void UpdateForcedItemInfoDisplayStatus(bool isPreEquippedInfoVisible)
    {
        IsForceEquippedInfoVisible = isPreEquippedInfoVisible;
        MarkDirty();
    }
}
