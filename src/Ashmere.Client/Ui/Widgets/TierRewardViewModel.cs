/*
 * Pairs a tier's title with its gacha and looks up the chest's icon once, on construction; without
 * a gacha the icon stays null.
 */
namespace Ashmere.UX;

/// <summary>The chest of a tier.</summary>
public sealed class TierRewardViewModel
{
    public TierRewardViewModel(Gacha? gacha, string title)
    {
        (Gacha, Title) = (gacha, title);
        if (gacha != null)
            Icon = SpriteDefinitions.Instance.Get(gacha.ChestObject);
    }

    public Gacha? Gacha { get; }
    public Sprite? Icon { get; }
    public string Title { get; }
}
