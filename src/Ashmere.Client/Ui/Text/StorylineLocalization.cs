namespace Ashmere.UX;

using Ashmere.Model.Storyline;

/// <summary>The texts of the campaign: its chapters, missions, rewards and dialogues.</summary>
public static class StorylineLocalization
{
    public static string GetMissionShortTitle(StorylineChapterMission? mission) =>
        GetMissionShortTitle(mission?.Chapter.Index ?? -1, mission?.Index ?? -1);

    /// <summary>Such as "3-1"; what isn't there yet is coming soon.</summary>
    public static string GetMissionShortTitle(int chapterIndex, int chapterMissionIndex) => chapterIndex < 0 || chapterMissionIndex < 0
        ? Localization.Instance.GetUnformattedText("Storyline.Chapter.Mission.ComingSoon")
        : $"{chapterIndex + StorylineSettings.StartingChapterIndex}-{chapterMissionIndex + StorylineSettings.StartingChapterMissionIndex}";

    public static string GetMissionChapterTitle(StorylineChapterMission mission) =>
        Localization.Instance.GetText("Storyline.Chapter", mission.Chapter.IndexVisual);

    public static string GetMissionTitle(StorylineChapterMission mission) =>
        Localization.Instance.GetText("Storyline.Chapter.Mission", mission.Chapter.IndexVisual, mission.IndexVisual);

    public static string GetMissionChapterName(StorylineChapterMission mission) =>
        Localization.Instance.GetUnformattedText($"Storyline.Chapter{mission.Chapter.IndexVisual}.Name");

    public static string GetMissionName(StorylineChapterMission mission) =>
        Localization.Instance.GetUnformattedText($"Storyline.Uid{mission.Uid}.Name");

    public static string GetMissionChapterProgressText(StorylineChapterMission mission) =>
        Localization.Instance.GetText("Storyline.Chapter.Mission.Progress", mission.IndexVisual, mission.Chapter.MissionCount);

    public static string GetChapterRewardText(int chapterIndex) =>
        Localization.Instance.GetText("Storyline.Reward", chapterIndex + StorylineSettings.StartingChapterIndex);

    public static string GetChapterRewardItemName(ItemModel item) => Localization.Instance.GetUnformattedText(item.Id + ".Name");

    public static string GetChapterRewardItemAmountText(ItemModel item) => "x" + item.Amount;

    public static string GetMissionLockText() => Localization.Instance.GetUnformattedText("Storyline.Chapter.Mission.Lock");

    public static string GetTooHardText() => Localization.Instance.GetUnformattedText("Storyline.Chapter.Mission.TooHard");

    /// <summary>What to do before a mission that would be lost; null for one that can be won.</summary>
    /// <param name="difficulty">Above the player's power.</param>
    public static string? GetHardMissionText(PlayerModel player, StorylineChapterMission mission, int difficulty, long now)
    {
        if (difficulty <= 1)
            return null;
        var (hero, weapon) = GetBestLoadout(player, mission);
        return IsTooHard(player, mission, difficulty, hero, weapon) ? GetTooHardText()
            : !IsTooHard(player, mission, difficulty, mission.ForcedCompanionId, weapon) ? Localization.Instance.GetUnformattedText("Storyline.Chapter.Mission.WeakWeapon")
            : player.GetHero(hero)?.FatiguedUntilUtcUnixMs > now
                ? Localization.Instance.GetText("Storyline.Chapter.Mission.Resting", Localization.Instance.GetUnformattedText($"{hero}.Name"))
            : Localization.Instance.GetUnformattedText("Storyline.Chapter.Mission.WeakCards");
    }

    /// <summary>Whether it would be lost even with the player's strongest hero, who may be resting, and his strongest weapon.</summary>
    /// <param name="difficulty">Above the player's power.</param>
    public static bool NeedsUpgrades(PlayerModel player, StorylineChapterMission mission, int difficulty)
    {
        if (difficulty <= 1)
            return false;
        var (hero, weapon) = GetBestLoadout(player, mission);
        return IsTooHard(player, mission, difficulty, hero, weapon);
    }

    public static string GetMissionPlaceText(StorylineChapterMission mission) =>
        Localization.Instance.GetText("Storyline.Chapter.Mission.Place", GetMissionShortTitle(mission));

    /// <summary>One line of the talk before or after a mission. A line without a speaker's name has an empty actor.</summary>
    public static void GetMissionDialogueMessage(bool intro, int missionUid, int messageVisualIndex, out string actor, out string message)
    {
        var talk = intro ? "Intro" : "Outro";
        var line = Localization.Instance.GetUnformattedText($"Storyline.Uid{missionUid}.{talk}.Message{messageVisualIndex}");
        var parts = line.Split([": ", ":"], 2, StringSplitOptions.None);
        (actor, message) = parts.Length == 2 ? (parts[0], parts[1]) : ("", line);
    }

    /// <summary>The strongest cards, as far as the mission leaves a choice.</summary>
    private static (string Hero, string Weapon) GetBestLoadout(PlayerModel player, StorylineChapterMission mission) => (
        player.GetItem(mission.ForcedCompanionId)?.Id ?? player.GetBestCardId(Ged.Instance, out _, ItemType.Hero),
        player.GetItem(mission.ForcedWeaponId)?.Id ?? player.GetBestCardId(Ged.Instance, out _, ItemType.Weapon));

    /// <param name="difficulty">Above the player's power with what he would take now.</param>
    private static bool IsTooHard(PlayerModel player, StorylineChapterMission mission, int difficulty, string? hero, string? weapon) =>
        difficulty + player.GetCurrentPowerLevel(Ged.Instance, mission.ForcedCompanionId, mission.ForcedWeaponId) - player.GetCurrentPowerLevel(Ged.Instance, hero, weapon) > 1;
}
