/*
 * Turns a rotling type into the signs of its weaknesses, going from the type to its row, to the
 * introduction with the same id, to one sprite per entry.
 */
namespace Ashmere.Combat;

using Ashmere.GuildQuest;

/// <summary>Something that a kind of rotling is weak against, as its introduction shows it.</summary>
public sealed record Weakness(Sprite? Sign)
{
    /// <summary>
    /// A missing table, row or introduction gives an empty list, not null.
    /// </summary>
    public static List<Weakness> Of(RotlingType type) =>
        Ged.Instance.Rotling?.Find(row => row.RotlingType == type) is { } rotling && Ged.Instance.Find<IntroductionPopup>(rotling.Id) is { } introduction
            ? introduction.WeakAgainst.ConvertAll(row => new Weakness(GetSign(row))) : [];

    public static Sprite? GetSign(IntroductionPopup_WeakAgainst weakness) => weakness.IconAssetHolder switch
    {
        "Weapon" => ClassSpriteDefinitions.Instance.Get(weakness.Icon),
        "QuestBoard" => QuestBoardAssetHolder.Instance.GetTaskIcon(weakness.Icon),
        "SpriteDef" => SpriteDefinitions.Instance.Get(weakness.Icon),
        _ => null,
    };
}
