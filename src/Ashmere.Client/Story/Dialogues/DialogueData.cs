namespace Ashmere;

using Ashmere.Model.Storyline;

/// <summary>The dialogue to be played next.</summary>
/// <param name="Transition">Where it leads in the end.</param>
public readonly record struct DialogueData(string Script, string Transition)
{
    public static DialogueData Invalid { get; } = new("", "");

    public bool IsValid => !string.IsNullOrEmpty(Script) && !string.IsNullOrEmpty(Transition);

    public static DialogueData CreateGeneric(string? script, string? transition) => new(script?.Trim() ?? "", transition?.Trim() ?? "");

    /// <summary>What is said before the player's mission, or after the last one.</summary>
    public static DialogueData CreateStory(StorylineLookup lookup, PlayerModel player)
    {
        if (FindMission(lookup, player, out var isIntro) is not { } mission)
            return Invalid;
        return isIntro ? CreateGeneric(mission.Intro, "combat") : CreateGeneric(mission.Outro, "map");
    }

    /// <summary>The mission that a dialogue is about. Before the fight the player has it, afterwards it is the one played last.</summary>
    internal static StorylineChapterMission? FindMission(StorylineLookup lookup, PlayerModel player, out bool isIntro)
    {
        isIntro = player.Mission != null;
        return lookup.GetMissionByUid(player.Mission?.Ref.StorylineMissionUid ?? player.StorylineProgress?.LastPlayedMissionUid ?? -1);
    }
}
