namespace Ashmere.Combat;

using Ashmere.GuildQuest;

/// <summary>What hurts each kind of rotling most, as its introduction tells it.</summary>
public static class RotlingWeaknesses
{
    /// <summary>Empty for a kind that nobody introduces.</summary>
    public static List<IntroductionPopup_WeakAgainst> Of(RotlingType type) =>
        Ged.Instance.Rotling?.Find(row => row.RotlingType == type) is { } rotling && Ged.Instance.Find<IntroductionPopup>(rotling.Id) is { } introduction ? introduction.WeakAgainst : [];

    public static Sprite? GetIcon(IntroductionPopup_WeakAgainst weakness) => weakness.IconAssetHolder switch
    {
        "Weapon" => ClassSpriteDefinitions.Instance.Get(weakness.Icon),
        "QuestBoard" => QuestBoardAssetHolder.Instance.GetTaskIcon(weakness.Icon),
        "SpriteDef" => SpriteDefinitions.Instance.Get(weakness.Icon),
        _ => null,
    };
}
