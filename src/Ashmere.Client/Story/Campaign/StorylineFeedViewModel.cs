namespace Ashmere.UX;

using Ashmere.Model.Storyline;

/// <summary>Where the player is in the campaign. The colour follows his team.</summary>
public sealed class StorylineFeedViewModel(PlayerModel player)
{
    public string ShortTitle => StorylineLocalization.GetMissionShortTitle(Mission);

    /// <summary>What to do next; empty when the story is over. Whom and what to take, the mission's own sheet tells.</summary>
    public string Goal => player.StorylineProgress?.CurrentMission is not { } mission ? ""
        : StorylineLocalization.NeedsUpgrades(player, mission, StorylineSprites.GetDifficulty(player, mission)) ? StorylineLocalization.GetTooHardText()
        : StorylineLocalization.GetMissionName(mission);

    public bool HasGoal => player.StorylineProgress?.CurrentMission != null;

    public Color Color => StorylineSprites.GetMissionDifficultyColor(player, Mission);

    private StorylineChapterMission? Mission => player.StorylineProgress is { } progress ? progress.CurrentMission ?? progress.PreviousMission : null;
}
