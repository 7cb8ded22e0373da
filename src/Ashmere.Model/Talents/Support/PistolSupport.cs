/*
 * Strengthens attacks of heroes with pistols, by way of SupportTalent.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class PistolSupport() : SupportTalent(WeaponClass.Pistol);
