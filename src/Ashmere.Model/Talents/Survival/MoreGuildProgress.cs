/*
 * Draws once at the end of a mission and, on success, sets a flag in the quest progress data; the
 * progress itself is not changed here.
 */
namespace Ashmere.Model;

/// <summary>The mission may count twice for the guild.</summary>
public sealed class MoreGuildProgress : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnMissionEndQuestProgress.Subscribe(this, progress =>
        {
            if (IsTriggered(progress.Random))
                progress.UpdateQuestProgressData.IsMoreGuildProgressTalentApplied = true;
        });
}
