/*
 * Sets the player up with health, but without a spawn id.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;

public sealed class CombatPlayerModel : CombatActorModel
{
    public void Init(FixedPoint health) => Init(health, null, "");
}
