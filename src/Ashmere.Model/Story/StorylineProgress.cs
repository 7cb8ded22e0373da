namespace Ashmere.Model.Storyline;

using Newtonsoft.Json;

/// <summary>How far the player is in the storyline.</summary>
public sealed partial class StorylineProgress
{
    /// <summary>One bit for each finished mission, at the place of its uid.</summary>
    public int[] CompletionBits = [];

    /// <summary>The furthest finished mission.</summary>
    [JsonIgnore]
    public StorylineChapterMission? PreviousMission { get; private set; }

    /// <summary>The mission to be played next; null when there is none.</summary>
    [JsonIgnore]
    public StorylineChapterMission? CurrentMission { get; private set; }

    /// <summary>Only the current mission can be played.</summary>
    public bool IsMissionLocked(int uid) => CurrentMission?.Uid != uid;

    /// <summary>Binds the saved progress to the campaign.</summary>
    public void Load(StorylineLookup lookup)
    {
        // Empty until the campaign can be played; no mission is finished before that.
    }
}
