/*
 * Signature for handlers of the animation event that PlayTalentAnimation raises.
 */
namespace Ashmere.Model;

public delegate void TalentAnimationEventHandler(string talentId, long talentOwnerRefId);
