/*
 * Signature for handlers told of a perk's effect and its details.
 */
namespace Ashmere.Model;

public delegate void PerkEffectEventHandler(string talentId, TalentInvokeInfo info);
