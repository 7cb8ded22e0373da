namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// The SDK's mathematics has a generator of the same name.
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>The draws that decide who stands where in a fight.</summary>
public static class CreateCombatActorsHelpers
{
    public static SpawnPoint GetRandomSpawn(RandomModel random, List<SpawnPoint> spawns) =>
        spawns[random.WeightedNext(spawns.ConvertAll(spawn => spawn.Weight))];

    public static Rescuee GetRandomRescuee(RandomModel random, IList<Rescuee> rescuees) =>
        rescuees[random.WeightedNext([.. rescuees.Select(rescuee => rescuee.SpawnWeight)])];

    /// <summary>A place where rotlings appear, and how much more of them it takes.</summary>
    public sealed class SpawnPoint(MissionLayout_Node node)
    {
        public string Id = node.NodeId;
        public int Weight = node.Weight;
        public FixedPoint BudgetLeft = node.RotlingBudget;
        public int ActivationDelayInMillisecondsAfterCombatStart = node.ActivationDelayInMillisecondsAfterCombatStart;
        public int ActivationOnPercentageOfInitialRotlingsAlive = node.ActivationOnPercentageOfInitialRotlingsAlive;
        public int RotlingSpawnDelayInMilliseconds = node.RotlingSpawnDelayInMilliseconds;
    }

    /// <summary>Deals out the kinds of rotlings so that their numbers follow their weights, without chance.</summary>
    public sealed class CombatRotlingTypesResolver(List<MissionFlavor_RotlingType> types)
    {
        private readonly List<RotlingTypeResolverElement> _elements =
            types.ConvertAll(type => new RotlingTypeResolverElement(type.Type, type.Weight));

        public RotlingType FetchMostNeededRotlingType()
        {
            var needed = _elements.MinBy(element => element.Ratio);
            needed?.Increment();
            return needed?.RotlingType ?? RotlingType.Regular;
        }
    }

    public sealed class RotlingTypeResolverElement(RotlingType rotlingType, FixedPoint weight)
    {
        private int _amount;

        public RotlingType RotlingType { get; } = rotlingType;

        public FixedPoint Ratio { get; private set; }

        public void Increment() => Ratio = ++_amount / weight;
    }
}
