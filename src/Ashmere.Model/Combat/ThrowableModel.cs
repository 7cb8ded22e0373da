namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed partial class ThrowableModel : IdentifiableModel
{
    public ItemRarity Rarity;
    public int Level;
    public FixedPoint KnockBackForce;
    public FixedPoint RateOfFire;
}
