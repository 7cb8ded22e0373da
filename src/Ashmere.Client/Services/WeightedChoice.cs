namespace Ashmere.Client.Services;

public static class WeightedChoice
{
    /// <summary>An index, drawn as often as its weight says among all others. 0 when nothing weighs anything.</summary>
    public static int WeightedRandom(this IReadOnlyList<int> weights, Random random)
    {
        var draw = random.Next(int.Max(weights.Sum(), 1));
        for (int i = 0, sum = 0; i < weights.Count; i++)
        {
            sum += weights[i];
            if (sum > draw)
                return i;
        }

        return 0;
    }
}
