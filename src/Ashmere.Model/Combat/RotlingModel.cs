namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed partial class RotlingModel : CombatActorModel
{
    public RotlingType RotlingType;
    public ItemRarity Rarity;
    public int Level;
    public long PreviousAttackTime;
    public FixedPoint AttackRate;
    public FixedPoint Damage;
    public FixedPoint AttackRange;
    public int SpawnDistance;
    public AggroLevel AggroLevel;

    /// <summary>The chance, each second, of falling to a crawl.</summary>
    public FixedPoint CrawlingOdds;

    public string RotlingAssetId = "";
    public List<TemporaryRotlingTargetingModifier>? TemporaryRotlingTargetingModifiers;
}
