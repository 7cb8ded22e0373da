/*
 * Strengthens attacks of heroes with melee weapons, by way of SupportTalent.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class MeleeSupport() : SupportTalent(WeaponClass.Melee);
