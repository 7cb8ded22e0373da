/*
 * Finds the rotling types in this fight that the player hasn't met, and shows them in a popup
 * while the fight is paused. WaitForRotlingIntros counts up the time and then calls
 * TriggerRotlingIntros, which acts only once per fight, as _rotlingIntrosTriggered guards it.
 * DrawRotlingIntroAhead can prepare the popup beforehand; it picks its type with the same
 * FindNewcomers, so it draws the one that heads the queue.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

// Who is met for the first time is introduced: at the first shot, or soon after the beginning.
public sealed partial class CombatController
{
    private readonly List<RotlingType> _rotlingIntrosInQueue = [];
    private bool _rotlingIntrosTriggered;
    private float _startWaitForRotlingIntrosTimer;

    public bool HasIntroducedEnemyOfType(RotlingType enemy) => _player.IntroducedRotlings.Contains(enemy);

    /// <summary>
    /// An empty queue alone could also mean that nobody has looked yet, hence the flag. After a
    /// queue with newcomers this stays false until their entries are removed from the list.
    /// </summary>
    public bool HasFinishedTriggeringRotlingIntros() => _rotlingIntrosTriggered && _rotlingIntrosInQueue.Count == 0;

    /// <summary>To be called beneath the curtain.</summary>
    public IEnumerator DrawRotlingIntroAhead()
    {
        if (FindNewcomers() is not [var first, ..])
            yield break;
        RotlingIntroductionPopup? popup = null;
        PopupManager.Instance.Get<RotlingIntroductionPopup>(made => popup = made);
        while (popup == null)
            yield return null;
        yield return popup.DrawAhead(first);
    }

    private void WaitForRotlingIntros()
    {
        if (_rotlingIntrosTriggered)
            return;
        // The time must be exceeded, not just reached: with a wait of 2 and a delta of 0.5, the
        // fifth call still finds 2.0 and adds to it, and the sixth triggers.
        if (_startWaitForRotlingIntrosTimer > (float)Ged.Instance.GetConfig<FixedPoint>("RotlingIntroductionPopup.WaitTimeBeforeIntroduction"))
            TriggerRotlingIntros();
        else
            _startWaitForRotlingIntrosTimer += World.Clock.Delta;
    }

    private void TriggerRotlingIntros()
    {
        if (_rotlingIntrosTriggered)
            return;
        // Tournaments and the player's own floor have none, but notes wait until that is known.
        _rotlingIntrosTriggered = true;
        _rotlingIntrosInQueue.AddRange(FindNewcomers());
        if (_rotlingIntrosInQueue.Count == 0)
            return;

        var story = StoryManager.Instance;
        // Noted before the popup receives the list itself, so that the steps below don't depend on
        // what becomes of its entries.
        bool hasTank = _rotlingIntrosInQueue.Contains(RotlingType.Tank), hasRotten = _rotlingIntrosInQueue.Contains(RotlingType.Rotten);
        // The fight stays paused until the popup calls back; that callback is what lifts the pause
        // again.
        Pause(true, ignoreTimeScaleChange: true, showPopupWhenPaused: false);
        story.Event(GameEvent.RotlingIntroductionsStart, null);
        PopupManager.Instance.Open<RotlingIntroductionPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Init(_rotlingIntrosInQueue, () =>
        {
            Pause(false, ignoreTimeScaleChange: false, showPopupWhenPaused: true);
            story.Event(GameEvent.RotlingIntroductionsEnd, null);
        }));
        if (!story.HasOngoingFTUE())
            return;
        if (hasTank)
            _pipeline.ExecuteCommand(new MarkFTUEStepCommand(FTUEAnalyticsSteps.TankRotlingIntro));
        if (hasRotten)
            _pipeline.ExecuteCommand(new MarkFTUEStepCommand(FTUEAnalyticsSteps.RottenRotlingRotlingIntro));
    }

    /// <summary>
    /// Each unknown type comes once: Regular, Tank, Tank and None, with Regular already introduced,
    /// leave just Tank.
    /// </summary>
    private List<RotlingType> FindNewcomers() =>
        AREnabled || _player.Mission?.Ref.IsTournamentMission == true || StoryManager.Instance.IsRigged(RiggedFeature.DisableAutomaticRotlingIntroduction)
            ? []
            : [.. _combat.Rotlings.Select(rotling => rotling.RotlingType).Distinct().Where(type => type != RotlingType.None && !HasIntroducedEnemyOfType(type))];
}
