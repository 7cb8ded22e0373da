namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// The SDK's mathematics has a generator of the same name.
using RandomModel = Ashmere.Model.RandomModel;

/// <summary>The draws that decide who stands where in a fight.</summary>
public static class CreateCombatActorsHelpers
{
    public static RandomModel CreateLayoutRandom(string missionId, int level) => new(missionId.GetFnv1aHashCode() + level);

    public static MissionLayout DrawLayout(RandomModel random, MissionFlavor flavor, int level, Ged ged)
    {
        level = Math.Max(1, level);
        var layouts = ged.Where<MissionLayout>(row =>
            row.Active
            && row.LayoutType == flavor.LayoutType
            && row.MissionLevelMin <= level
            && level <= row.MissionLevelMax);
        return layouts[random.Next(0, layouts.Count)];
    }

    public static IEnumerable<(SpawnPoint Spawn, RotlingType Type)> DrawRotlings(
        RandomModel random, MissionLayout layout, MissionFlavor flavor, int level, Ged ged)
    {
        var spawns = layout.Node.Where(node => node.RotlingBudget > 0).Select(node => new SpawnPoint(node)).ToList();
        FixedPoint budget = random.Next(layout.LayoutPointsMin, layout.LayoutPointsMax + 1);
        var types = new CombatRotlingTypesResolver(flavor.RotlingType);
        while (budget > 0 && spawns.Count > 0)
        {
            var spawn = GetRandomSpawn(random, spawns);
            var type = types.FetchMostNeededRotlingType();
            var cost = FixedPoint.Max(0.1, PowerCurveHelpers.GetRotlingStats(type, level, ged)!.MissionSpawnCost);
            spawn.BudgetLeft -= cost;
            if (spawn.BudgetLeft <= 0)
                spawns.Remove(spawn);
            budget -= cost;
            yield return (spawn, type);
        }
    }

    /// <summary>Who will wait in a fight that hasn't begun, so that the map can show the same person.</summary>
    /// <param name="layoutId">Null for a mission that has yet to draw one.</param>
    public static Rescuee ForeseeRescuee(string missionId, string? layoutId, MissionFlavor flavor, int level, Ged ged)
    {
        var random = CreateLayoutRandom(missionId, level);
        var layout = layoutId == null ? DrawLayout(random, flavor, level, ged) : ged.Get<MissionLayout>(layoutId);
        foreach (var _ in DrawRotlings(random, layout, flavor, level, ged))
        {
            // Their draws come first.
        }

        return GetRandomRescuee(random, ged.Where<Rescuee>(null));
    }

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
