/*
 * Strengthens attacks of heroes with shotguns, by way of SupportTalent.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class ShotgunSupport() : SupportTalent(WeaponClass.Shotgun);
