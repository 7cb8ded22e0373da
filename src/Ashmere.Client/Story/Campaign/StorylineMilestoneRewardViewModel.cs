using Ashmere.Client.Services;
using Ashmere.Model.Storyline;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>What waits at the end of a chapter.</summary>
public sealed class StorylineMilestoneRewardViewModel(int chapterIndex, StorylineMissionCompletion lastMission) : StorylineMilestoneViewModel
{
    private const float c_secondsToRead = 5;

    public override bool IsMission => false;

    public override bool IsAvailable => true;

    public override bool IsUnlocked => IsFinished;

    public override bool IsFinished { get; } = lastMission == StorylineMissionCompletion.Finished;

    public override string ShortTitle => "";

    public override Color Color => Color.White;

    public override Sprite? Sprite => SpriteDefinitions.Instance.Get("Chest");

    public override StorylineMissionViewModel OnClick(SceneObject? clicked, StorylineMissionViewModel selectedMission)
    {
        PopupManager.Instance.Close<Tooltip>();
        if (clicked?.GetAbove<Canvas>()?.Camera is { } camera)
        {
            PopupManager.Instance.Open<Tooltip>(
                PopupManager.OpenFlags.Additive, tooltip => tooltip.Init(camera, clicked, StorylineLocalization.GetChapterRewardText(chapterIndex), c_secondsToRead));
        }

        return selectedMission;
    }
}
