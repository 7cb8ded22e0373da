using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Storyline;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.Popup;

/// <summary>A mission on the road of the campaign, or the end of what is written so far.</summary>
public sealed class StorylineMilestoneViewModel(PlayerModel player, StorylineChapterMission? mission, StorylineMissionCompletion completion) : ViewModelBase
{
    public StorylineChapterMission? Mission { get; } = mission;

    public StorylineMissionCompletion MissionCompletion { get; } = completion;

    public bool IsSelected { get; set; }

    public bool IsAvailable => Mission != null;

    public bool IsUnlocked => MissionCompletion != StorylineMissionCompletion.Locked;

    public bool IsFinished => MissionCompletion == StorylineMissionCompletion.Finished;

    public string ShortTitle { get; } = StorylineLocalization.GetMissionShortTitle(mission);

    public Color Color { get; } = StorylineSprites.GetMissionDifficultyColor(player, mission);
}
