/*
 * Bindings that pass one value each to a particular game widget: rarity visuals, guild emblem,
 * shop section, tier chest, tier progress and usage points. Each does its work in Changed, casting
 * or converting the value to the type its widget needs. MviShopSectionIdentifier differs in that
 * it draws nothing: it stores properties for others to read, and takes most of them from the
 * binding context. Null is handled case by case, from ignoring it to throwing.
 */
using System.Globalization;
using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.UX.Popup;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>Stars and colours of a rarity.</summary>
public sealed class MviItemRarity : ValueBinding
{
    /// <summary>The first one belongs to the lowest rarity.</summary>
    public SceneObject[] Stars { get; set; } = [];

    public UiGraphic? Background { get; set; }
    public UiGraphic[] AdditionalColorChanges { get; set; } = [];

    public override void Changed(object? oldValue, object? newValue)
    {
        // Accepts enum values as well as numbers; null throws before anything is coloured.
        int rarity = Convert.ToInt32(newValue ?? throw new ArgumentNullException(nameof(newValue)), CultureInfo.InvariantCulture);
        // The rarity is used directly as an index, so it must lie within CollectableCardVisuals,
        // counted from 0.
        Color color = MapAssetHolder.Instance.CollectableCardVisuals[rarity].RarityColor;
        if (Background != null)
            Background.Color = color;
        foreach (UiGraphic graphic in AdditionalColorChanges)
            graphic.Color = color;
        // Rarity 0 already lights the first star; rarity 2 lights Stars[0] to Stars[2].
        for (int i = 0; i < Stars.Length; i++)
            Stars[i].Active = rarity >= i;
    }
}

/// <summary>The emblem of a guild.</summary>
public sealed class MviGuildSymbol : ValueBinding
{
    public GuildSymbol Target { get; set; } = null!;

    public override void Changed(object? oldValue, object? newValue)
    {
        // Null leaves the last emblem in place.
        if (newValue == null)
            return;
        var guild = (GuildDiscovery)newValue;
        Target.Set(DiscoveryClientHelper.GetFilteredTag(guild, canEditDetails: false),
            guild.SymbolIcon1Id, guild.SymbolIcon2Id, guild.SymbolColor1Id, guild.SymbolColor2Id);
    }
}

/// <summary>Lets the shop find a section, to scroll to it.</summary>
public sealed class MviShopSectionIdentifier : ValueBinding
{
    public string Id { get; private set; } = "";
    public bool IsEventSection { get; private set; }
    public string EventId { get; private set; } = "";

    public override void Changed(object? oldValue, object? newValue)
    {
        // Null keeps all three properties from the section before.
        if (newValue == null)
            return;
        Id = TextOf(newValue);
        // The value gives only the Id; the event data comes from the context, which must be a
        // ShopSectionViewModel.
        var section = (ShopSectionViewModel)BindingContext!;
        IsEventSection = section.IsEventSection;
        // Sections without an event share the id "Shop", so EventId is not empty once a section
        // was bound.
        EventId = string.IsNullOrEmpty(section.EventId) ? "Shop" : section.EventId;
    }
}

/// <summary>What is in the chest of a tier.</summary>
public sealed class MviTierReward : ValueBinding
{
    public TierRewardInfo Target { get; set; } = null!;

    public override void Changed(object? oldValue, object? newValue)
    {
        var reward = (TierRewardViewModel?)newValue;
        // With no Gacha only the panel is switched off; SetContent is not called, so the earlier
        // content remains.
        Target.Owner.Active = reward?.Gacha != null;
        if (reward?.Gacha is { } gacha)
            Target.SetContent(TierRewardInfo.BuildCardContentForGacha(gacha), TierRewardInfo.BuildDropItemContentForGacha(gacha), reward.Title, reward.Icon);
    }
}

/// <summary>How many tiers are done.</summary>
public sealed class MviTierRoot : ValueBinding
{
    public PopupTierRoot Target { get; set; } = null!;

    public override void Changed(object? oldValue, object? newValue)
    {
        var tiers = (PopupTierData)newValue!;
        // The count goes in before the current tier, which is a position among those tiers.
        Target.InitializeTierCount(tiers.Count);
        Target.SetCurrentTier(tiers.Current, immediately: false);
        Target.FillCurrentPoint = tiers.FillCurrentPoint;
    }
}

/// <summary>How often something can still be used; each number of uses has a row of points of its own.</summary>
public sealed class MviUsageIndicator : ValueBinding
{
    public List<UsageIndicatorConfig> Configs { get; set; } = [];

    public override void Changed(object? oldValue, object? newValue)
    {
        var usage = (UsageIndicatorData)newValue!;
        for (int i = 0; i < Configs.Count; i++)
        {
            // Row i serves i + 1 uses: MaxUses 3 picks Configs[2]. With 0, or more than there are
            // rows, every row is off.
            bool fits = i == usage.MaxUses - 1;
            Configs[i].Owner.Active = fits;
            if (fits)
                Configs[i].SetActiveCount(usage.Uses);
        }
    }
}
