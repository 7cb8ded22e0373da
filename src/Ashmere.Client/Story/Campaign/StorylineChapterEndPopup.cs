namespace Ashmere.UX.Popup;

using Ashmere.Model.Storyline;

/// <summary>A chapter of the campaign is over.</summary>
public sealed class StorylineChapterEndPopup : PopupBase
{
    private Action? _onClose;

    public MviController Controller { get; set; } = null!;

    /// <summary>One step for each mission of the chapter.</summary>
    public PopupTierRoot TierRoot { get; set; } = null!;

    /// <summary>Which chapter it was, from 0.</summary>
    public int ChapterIndex { get; private set; }

    public void Initialize(PlayerModel player, StorylineChapterMission mission, Action? onClose)
    {
        TierRoot.InitializeTierCount(mission.Chapter.MissionCount);
        TierRoot.SetCurrentTier(mission.Index + 1, immediately: false);
        TierRoot.FillCurrentPoint = true;
        (_onClose, ChapterIndex) = (onClose, mission.Chapter.Index);
        Controller.Bind(new StorylineChapterCompleteViewModel
        {
            ChapterTitle = StorylineLocalization.GetMissionChapterTitle(mission),
            ChapterName = StorylineLocalization.GetMissionChapterName(mission),
            ShortMissionTitle = StorylineLocalization.GetMissionShortTitle(mission),
            Sprite = StorylineSprites.GetMissionBadgeSprite(mission),
            Color = StorylineSprites.GetMissionDifficultyColor(player, mission),
        }).WithForcedUpdates();
    }

    public void OnClickClose() => PopupManager.Instance.Close(this);

    /// <summary>Nobody hears of it but the end of the fight, which goes on.</summary>
    public override void OnClose() => _onClose?.Invoke();

    public sealed class StorylineChapterCompleteViewModel : ViewModelBase
    {
        public string ChapterTitle { get; set; } = "";
        public string ChapterName { get; set; } = "";
        public string ShortMissionTitle { get; set; } = "";
        public Sprite? Sprite { get; set; }
        public Color Color { get; set; }
    }
}
