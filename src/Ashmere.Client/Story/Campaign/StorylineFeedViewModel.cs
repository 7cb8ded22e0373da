namespace Ashmere.UX;

using Ashmere.Model.Storyline;

/// <summary>Where the player is in the campaign. The colour follows his team.</summary>
public sealed class StorylineFeedViewModel(PlayerModel player)
{
    public string ShortTitle => StorylineLocalization.GetMissionShortTitle(Mission);

    /// <summary>What to do next; empty when the story is over. Whom and what to take, the mission's own sheet tells.</summary>
    public string Goal => !HasGoal ? "" : CanGoOn ? StorylineLocalization.GetMissionName(Mission!) : StorylineLocalization.GetTooHardText(player);

    public bool HasGoal => player.StorylineProgress?.CurrentMission != null;

    /// <summary>Whether the next mission can be won by now.</summary>
    public bool CanGoOn => HasGoal && !StorylineLocalization.NeedsUpgrades(player, Mission!, StorylineSprites.GetDifficulty(player, Mission!));

    public Color Color => StorylineSprites.GetMissionDifficultyColor(player, Mission);

    private StorylineChapterMission? Mission => player.StorylineProgress is { } progress ? progress.CurrentMission ?? progress.PreviousMission : null;
}
