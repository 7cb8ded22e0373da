namespace Ashmere.Content;

using Ashmere.Content.Screens;
using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

/// <summary>Points at one button with rings and a hand, or with "Frame" around it.</summary>
public sealed class LessonScene : DeveloperScene
{
    public override void Open(World world)
    {
        var highlight = world.Copy(TutorialAssets.Create().TutorialHighlight!);
        var button = Button("Fight").Size(520, 120).Anchor(At.Middle, 120, 240).LessonTarget(HighlightTarget.FightButton);
        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), PageGround(), button });
        highlight.GetBelow<TutorialHighlight>()!.Track(
            StoryManager.Instance.FindTrackable(HighlightTarget.FightButton),
            Words.Contains("Frame") ? TutorialHighlightType.Rectangle : TutorialHighlightType.Rings, additional: false);
    }
}
