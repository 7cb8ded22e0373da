namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed partial class ThrowableModel : IdentifiableModel
{
    public ItemRarity Rarity;
    public int Level;
    public FixedPoint KnockBackForce;
    public FixedPoint RateOfFire;

    public void Init(Throwable definition, ItemRarity rarity, int level)
    {
        Id = definition.Id;
        Rarity = rarity;
        Level = level;
        KnockBackForce = definition.KnockBackForce;
        RateOfFire = definition.RateOfFire;
    }

    /// <summary>A copy that no model reference points to.</summary>
    public static ThrowableModel DeepCopy(ThrowableModel model)
    {
        var copy = (ThrowableModel)model.MemberwiseClone();
        copy.RefId = 0;
        return copy;
    }
}
