/*
 * Listens to the story's game events while enabled, and for each entry of Triggers that matches
 * one starts a routine that waits its delay and then sets its trigger on the Animator.
 */
namespace Ashmere.UX.Popup;

/// <summary>Moves an element when something happens in the game.</summary>
public sealed class AnimationTriggerByEvent : SceneComponent
{
    public Animator? Animator { get; set; }
    public AnimatorTriggerData[] Triggers { get; set; } = [];

    protected override void OnEnable()
    {
        Animator ??= Get<Animator>();
        if (StoryManager.Instance is { } story)
            story.GameEventListeners += OnGameEvent;
    }

    protected override void OnDisable()
    {
        if (StoryManager.Instance is { } story)
            story.GameEventListeners -= OnGameEvent;
    }

    private void OnGameEvent(GameEvent e, object? parameters)
    {
        if (Animator.Alive() == null)
            return;
        foreach (var trigger in Triggers)
        {
            // No break here: several entries may share an event, each with its own delay.
            if (trigger.RelatedEvent == e)
                StartRoutine(SetTrigger(trigger));
        }
    }

    private IEnumerator SetTrigger(AnimatorTriggerData trigger)
    {
        yield return Wait.Seconds(trigger.Delay);
        // Checked again, since the animator may have gone during the wait.
        Animator.Alive()?.SetTrigger(trigger.TriggerId);
    }
}
