namespace Ashmere.StoryEngine;

/// <summary>Where a lesson's words can hang.</summary>
public enum TutorialMessageAnchorTarget
{
    None = 0,
    PvpMainAnchor1 = 1,
    PvpDefenseAnchor = 2,
    QuestBoardMiddleAnchor = 3,
}
