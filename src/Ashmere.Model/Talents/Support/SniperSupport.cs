/*
 * Strengthens attacks of heroes whose weapon class is Rifle, through SupportTalent.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class SniperSupport() : SupportTalent(WeaponClass.Rifle);
