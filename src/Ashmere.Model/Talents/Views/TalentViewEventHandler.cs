namespace Ashmere.Model;

/// <param name="duration">Seconds.</param>
/// <param name="targetRefId">The model to show it on; 0 for none.</param>
public delegate void TalentViewEventHandler(
    string talentId,
    float duration,
    TalentWorldLocation worldLoc,
    TalentViewAnim appearAnim,
    TalentViewAnim disappearAnim,
    TalentDisappearMoment disappearMoment,
    long targetRefId,
    bool isEnemyOwner);
