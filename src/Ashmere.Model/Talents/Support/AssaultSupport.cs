/*
 * Strengthens attacks of heroes with assault weapons; SupportTalent does the work.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class AssaultSupport() : SupportTalent(WeaponClass.Assault);
