namespace Ashmere.Model.Combat;

/// <summary>Who comes to a fight once enough of the first rotlings have fallen.</summary>
/// <param name="combat">Has everybody who will come.</param>
/// <param name="inWaves">Whoever is called counts as one of the first from then on, so that each wave waits for the end of the one before.</param>
public sealed class LateRotlings(CombatModel combat, bool inWaves)
{
    private readonly HashSet<string> _openPlaces = [];
    private int _first = combat.Rotlings.Count(rotling => rotling.SpawnParameters is
    { ActivationDelayInMillisecondsAfterCombatStart: 0, ActivationOnPercentageOfInitialRotlingsAlive: 100 });

    /// <summary>How many are there without being one of the first. Below 0, so many of the first are still on their way.</summary>
    private int _others;

    /// <summary>One of those who were called is there.</summary>
    public void Arrive() => _others++;

    /// <summary>Somebody has fallen. Returns who comes now, place by place.</summary>
    /// <param name="alive">How many are there.</param>
    public List<RotlingModel> Call(int alive)
    {
        List<RotlingModel> called = [];
        foreach (var wave in combat.Rotlings.GroupBy(rotling => rotling.SpawnId!).Where(place => !_openPlaces.Contains(place.Key))
            .GroupBy(GetPercentage).Where(wave => wave.Key < 100).OrderByDescending(wave => wave.Key))
        {
            var left = alive - _others;
            if (wave.Key < (_first > 0 ? left * 100 / _first : left > 0 ? int.MaxValue : 0))
                break;
            foreach (var place in wave)
            {
                _openPlaces.Add(place.Key);
                called.AddRange(place);
                if (inWaves)
                    (_first, _others) = (_first + place.Count(), _others - place.Count());
            }
        }

        return called;
    }

    private static int GetPercentage(IEnumerable<RotlingModel> place) =>
        place.Select(rotling => rotling.SpawnParameters!.ActivationOnPercentageOfInitialRotlingsAlive).Where(percentage => percentage < 100).DefaultIfEmpty(100).Max();
}
