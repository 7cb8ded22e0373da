namespace Ashmere.Model;

/// <summary>A talent of a hero or a weapon. The fight shows when it acts.</summary>
public abstract class Talent : TalentBase
{
    /// <summary>Seconds that a notification stays above its target.</summary>
    public const float TargetedTalentIconDuration = 1;

    /// <summary>Seconds that a notification stays at the edge of the screen.</summary>
    public const float InitialTalentIconDuration = 4;

    public event TalentViewEventHandler? TalentTriggered;

    public event TalentAnimationEventHandler? TalentAnimationTriggered;

    public void InvokeTalentTriggered(
        float duration,
        TalentWorldLocation worldLoc,
        TalentViewAnim appearAnim,
        TalentViewAnim disappearAnim,
        TalentDisappearMoment disappearMoment,
        long targetRefId) =>
        TalentTriggered?.Invoke(
            Definition.Id, duration, worldLoc, appearAnim, disappearAnim, disappearMoment, targetRefId, IsEnemyOwner());

    protected void ShowNotificationOnTarget(
        TalentWorldLocation worldLocation, long targetRefId, float duration, TalentDisappearMoment disappearMoment) =>
        InvokeTalentTriggered(
            duration, worldLocation, TalentViewAnim.Pop, TalentViewAnim.Fade, disappearMoment, targetRefId);

    /// <summary>Above the one who was hit, until the talent acts again.</summary>
    protected void ShowNotification(Hit hit)
    {
        if (hit.Target != null)
            ShowNotificationOnTarget(
                hit.Location, hit.Target.RefId, TargetedTalentIconDuration, TalentDisappearMoment.NextTalentWithSameId);
    }

    protected void ShowCompanionNotification() => ShowAtEdge(TalentWorldLocation.LeftEdge, TalentViewAnim.Left);

    protected void ShowPlayerNotification() => ShowAtEdge(TalentWorldLocation.RightEdge, TalentViewAnim.Right);

    protected void PlayTalentAnimation(long talentOwnerRefId) =>
        TalentAnimationTriggered?.Invoke(Definition.Id, talentOwnerRefId);

    private void ShowAtEdge(TalentWorldLocation edge, TalentViewAnim side) =>
        InvokeTalentTriggered(InitialTalentIconDuration, edge, side, side, TalentDisappearMoment.Duration, 0);
}
