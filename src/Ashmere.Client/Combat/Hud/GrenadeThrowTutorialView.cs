namespace Ashmere.Combat;

using Ashmere.Map;
using Korvane.Sdk.Core;

/// <summary>Shows how to throw: a hand swipes, and an apple flies along its arc, to the left, ahead and to the right.</summary>
public sealed class GrenadeThrowTutorialView : SceneComponent
{
    private const float Step = 1 / 50f;

    private string _feedMessage = "";
    private FrameRoutine? _hint;

    /// <summary>What flies.</summary>
    public SceneObject Grenade { get; set; } = null!;

    /// <summary>Drops along the way that it takes.</summary>
    public List<SceneObject> Arc { get; set; } = [];

    /// <summary>The hand. It swipes once each time that it is switched on.</summary>
    public SceneObject Finger { get; set; } = null!;

    /// <summary>Turned to the side that the throw goes.</summary>
    public SceneObject FingerPivot { get; set; } = null!;

    public float IntroductionDelay { get; set; } = 1.5f;

    /// <summary>Degrees to the side, and up.</summary>
    public Vector2 ThrowAngle { get; set; } = new(12.5f, 45);

    public float ThrowForce { get; set; } = 10;
    public Vector3 ThrowStartingPosition { get; set; } = new(0, 0.32f, 4);
    public float FingerAngle { get; set; } = 7.5f;
    public float ThrowAnimationDuration { get; set; } = 1.4f;
    public float ThrowAnimationStartDelay { get; set; } = 0.6f;
    public float ThrowAnimationEndDelay { get; set; } = 0.25f;

    public void ShowFeedMessage(string message, float companionNormalizedPosition)
    {
        _feedMessage = message;
        Feed(feed =>
        {
            feed.Clear();
            feed.PromptWithArrow(message, companionNormalizedPosition, "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt);
        });
    }

    public void ShowPortraitFeedMessage(string message, string talkingHeadId)
    {
        _feedMessage = message;
        Feed(feed => feed.PromptWithPortrait(
            message, talkingHeadId, "", useProceedArrow: true, disableDimmer: false, MessageType.Prompt, isInteractive: true));
    }

    /// <summary>Takes it back after some seconds, unless something else has been said since.</summary>
    public void ShowFeedMessage(string message, float duration, float companionNormalizedPosition) =>
        FrameRoutineRunner.Instance.StartRoutine(ShowFor(message, duration, companionNormalizedPosition));

    public void HideFeedMessage() => Feed(feed => feed.Clear());

    /// <summary>What is said while the player shoots doesn't darken whom he aims at.</summary>
    public void KeepBright(bool bright) => Feed(feed => feed.SetBackgroundDimmerType(bright ? TopFeedDimmerType.None : TopFeedDimmerType.Normal));

    public void StartGrenadeRoutine()
    {
        _hint?.Stop();
        Owner.Active = true;
        _hint = StartRoutine(Hint());
    }

    public void StopGrenadeAnimation()
    {
        if (_hint == null)
            return;
        _hint.Stop();
        _hint = null;
        Owner.Active = false;
        HideFeedMessage();
    }

    private static void Feed(Action<TopFeed> use) => PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => use(popup.TopFeed));

    private IEnumerator ShowFor(string message, float duration, float companionNormalizedPosition)
    {
        ShowFeedMessage(message, companionNormalizedPosition);
        yield return Wait.Seconds(duration);
        if (_feedMessage == message)
            HideFeedMessage();
    }

    private IEnumerator Hint()
    {
        while (true)
        {
            for (var side = -1; side <= 1; side++)
                yield return ShowThrow(Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(-ThrowAngle.Y, side * ThrowAngle.X)) * ThrowForce, -side * FingerAngle);
        }
    }

    private IEnumerator ShowThrow(Vector3 velocity, float fingerAngle)
    {
        FingerPivot.Transform.LocalRotation = Angles.ToRotation(0, 0, fingerAngle);
        Finger.Active = false;
        Finger.Active = true;
        // In a wide window the button, where the hand begins, lies farther to the right. The throw ends where it always does.
        var eye = World.Find<CombatCamera>()!.Camera;
        var canvas = Finger.Get<Canvas>()!;
        var start = eye.ScreenToWorld(eye.WorldToScreen(ThrowStartingPosition) + new Vector3(canvas.Beside * canvas.ScaleFactor, 0, 0));
        velocity -= (start - ThrowStartingPosition) / ThrowAnimationDuration;
        Grenade.Transform.Position = start;
        Grenade.Active = true;
        for (var i = 0; i < Arc.Count; i++)
        {
            Arc[i].Active = true;
            Arc[i].Transform.Position = PlaceAfter(start, velocity, ThrowAnimationDuration * (i + 1) / Arc.Count);
        }

        yield return Wait.Seconds(ThrowAnimationStartDelay);
        for (float elapsed = 0; elapsed < ThrowAnimationDuration; elapsed += World.Clock.Delta)
        {
            Grenade.Transform.Position = PlaceAfter(start, velocity, elapsed);
            yield return null;
        }

        Grenade.Active = false;
        yield return Wait.Seconds(ThrowAnimationEndDelay);
        Arc.ForEach(drop => drop.Active = false);
    }

    /// <summary>As the engine's bodies fly.</summary>
    private static Vector3 PlaceAfter(Vector3 place, Vector3 velocity, float seconds)
    {
        for (; seconds > 0; seconds -= Step)
        {
            var step = MathF.Min(seconds, Step);
            velocity += new Vector3(0, -9.81f, 0) * step;
            place += velocity * step;
        }

        return place;
    }
}
