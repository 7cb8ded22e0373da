/*
 * Strengthens attacks of heroes whose weapon class is SMG, through SupportTalent.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class SMGSupport() : SupportTalent(WeaponClass.SMG);
