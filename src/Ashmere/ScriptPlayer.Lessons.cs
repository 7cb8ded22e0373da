using System.Collections;

namespace Ashmere;

// What every lesson has many of.
internal sealed partial class ScriptPlayer
{
    /// <summary>Nobody can tap words away that he hasn't seen yet.</summary>
    private const float SecondsToRead = 1.5f;

    private IEnumerator TakeReward()
    {
        yield return UntilScreen("RewardPopup");
        if (Problem == null && FindText("Open") != null)
            yield return Tap("Open");
        foreach (string button in (string[])["Reveal all", "Done"])
        {
            if (Problem == null)
                yield return Until(() => FindText(button) != null, $"the text '{button}' did not come");
            if (Problem == null)
                yield return Tap(button);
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
