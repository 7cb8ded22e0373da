/*
 * Keeps a number of shots from drawing aggro. Plain shots and shots at rotlings both go through
 * Silence and share one counter, and each has its own notification.
 */
namespace Ashmere.Model;

/// <summary>The first shots of a fight wake nobody but hushlings.</summary>
public sealed class SilentShot : Talent
{
    /// <summary>The silent ones.</summary>
    public int ShotsFired;

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        talentEvents.OnWeaponInit.Subscribe(this, _ =>
        {
            // Init sets the type after subscribing, so it is read here, at the event. Talents of
            // another type keep their count.
            if (TalentType == TalentType.Weapon)
                ShotsFired = 0;
        });
        talentEvents.OnPlayerShoot.Subscribe(this, shot =>
        {
            if (Silence(shot, shot.IsHumanEnemiesMission))
                ShowPlayerNotification();
        });
        talentEvents.OnPlayerShootRotling.Subscribe(this, shot =>
        {
            if (Silence(shot, shot.IsHumanEnemiesMission))
                ShowNotificationOnTarget(
                    TalentWorldLocation.Rotling,
                    shot.Rotling.RefId,
                    TargetedTalentIconDuration,
                    TalentDisappearMoment.NextTalentWithSameId);
        });
    }

    private bool Silence(IDisableAggro shot, bool isHumanEnemiesMission)
    {
        // With a payload of 3, counts 0, 1 and 2 are silenced and 3 is refused. Missions against
        // humans leave the counter as it is.
        if (isHumanEnemiesMission || ShotsFired >= GetPayload())
            return false;
        ShotsFired++;
        shot.DisableAggro();
        return true;
    }
}
