namespace Ashmere.UX.Popup;

/// <summary>The chest that comes next, as its banner shows it.</summary>
public interface IAnnouncedChest
{
    Sprite? RewardPackImage { get; }

    string LocalizedGachaPackName { get; }

    /// <summary>Off: it holds something else.</summary>
    bool HasGachaCard { get; }

    string GachaCardAmount { get; }

    /// <summary>They come out one by one like the cards, but don't count as such.</summary>
    List<ChestExtra> ChestExtras { get; }

    /// <summary>Chance adds something to it.</summary>
    bool ShowGachaLootIcon { get; }

    static void ExplainSurprise(MviBindingBase gift) => Tooltip.ExplainAbove(gift.Owner, Localization.Instance.GetText("MissionEnd.Surprise.Explained"));
}
