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

    /// <summary>What is said after the last mission that was won, as long as the player hasn't heard it.</summary>
    public static DialogueData CreateUnheard(StorylineLookup lookup, PlayerModel player) => HasUnheard(player) ? CreateStory(lookup, player) : Invalid;

    public static bool HasUnheard(PlayerModel player) =>
        player.Checkpoints.GetAmountPassed(Checkpoint.StorylineMissionWon) > player.Checkpoints.GetAmountPassed(Checkpoint.StorylineEndingHeard);

    /// <summary>
    /// The mission that a dialogue is about. Before the fight the player has it, afterwards it is the one played last, or in a
    /// later session the last that was won.
    /// </summary>
    internal static StorylineChapterMission? FindMission(StorylineLookup lookup, PlayerModel player, out bool isIntro)
    {
        isIntro = player.Mission != null;
        return player.Mission != null ? lookup.GetMissionByUid(player.Mission.Ref.StorylineMissionUid)
            : player.StorylineProgress is { LastPlayedMissionUid: >= 0 and var uid } ? lookup.GetMissionByUid(uid)
            : player.StorylineProgress?.PreviousMission;
    }
}
