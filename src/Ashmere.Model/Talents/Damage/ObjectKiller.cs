namespace Ashmere.Model;

/// <summary>Breaks covers faster.</summary>
public sealed class ObjectKiller : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnPlayerShootCover.Subscribe(this, shot =>
        {
            if (TalentType != TalentType.Weapon)
                return;
            shot.AddDamage(GetChancePercentage());
            ShowNotificationOnTarget(
                TalentWorldLocation.Cover,
                shot.Cover.RefId,
                TargetedTalentIconDuration,
                TalentDisappearMoment.NextTalentWithSameId);
        });
}
