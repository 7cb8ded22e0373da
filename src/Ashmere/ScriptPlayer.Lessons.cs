namespace Ashmere;

using System.Collections;
using System.Numerics;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Popup;

// What every lesson has many of.
internal sealed partial class ScriptPlayer
{
    /// <summary>Nobody can tap words away that he hasn't seen yet.</summary>
    private const float SecondsToRead = 3, SecondsToAim = 0.5f;

    private IEnumerator TakeReward()
    {
        yield return UntilScreen("RewardPopup");
        if (Problem == null && FindControl(OpenChest) != null)
            yield return Tap(OpenChest);
        if (Problem == null)
            yield return Until(() => (FindControl("RevealCards") ?? FindControl("CloseReward")) != null, "the chest's cards did not come");
        // Where nothing is new, they have turned by themselves.
        if (Problem == null && FindControl("RevealCards") != null)
            yield return Tap("RevealCards");
        // Its words tell whether more chests wait.
        if (Problem == null)
            yield return Until(() => FindControl("CloseReward") != null, "the way out of the reward did not come");
        if (Problem == null)
            yield return Tap("CloseReward");
    }

    /// <summary>A finished quest adds its own, and which quests a day brings is a matter of luck.</summary>
    private IEnumerator TakeRewards()
    {
        do
        {
            yield return TakeReward();
            yield return Pause(1);
        }
        while (Problem == null && PopupManager.Instance.IsOpen<RewardPopup>());
    }

    /// <summary>Whoever can't read does what the hand shows.</summary>
    private IEnumerator TapHighlight()
    {
        Vector2 place = default;
        double since = 0;
        yield return Until(StandsStill, "nothing is pointed at");
        if (Problem == null)
            yield return Press(place, place, PressSeconds);

        // The hand moves with what still arrives.
        bool StandsStill()
        {
            var now = StoryManager.Instance.Highlight is { IsShown: true } highlight ? Middle(highlight) : default;
            if (now == default || Vector2.DistanceSquared(now, place) > 1)
                (place, since) = (now, world.Clock.RealTime);
            return world.Clock.RealTime - since > SecondsToAim;
        }
    }

    private IEnumerator Read(string text)
    {
        yield return Until(() => FindText(text) != null, $"the text '{text}' did not come");
        if (Problem != null)
            yield break;
        yield return Pause(SecondsToRead);
        yield return Drag(new(540, 1500), new(540, 1500), PressSeconds);
    }
}
