namespace Ashmere.Model.Combat;

/// <summary>Who comes to a fight once enough of the first rotlings have fallen.</summary>
/// <param name="combat">Has everybody who will come.</param>
public sealed class LateRotlings(CombatModel combat)
{
    private readonly HashSet<string> _openPlaces = [];
    private readonly int _first = combat.Rotlings.Count(rotling => rotling.SpawnParameters is
    { ActivationDelayInMillisecondsAfterCombatStart: 0, ActivationOnPercentageOfInitialRotlingsAlive: 100 });

    private int _arrived;

    /// <summary>One of those who were called is there.</summary>
    public void Arrive() => _arrived++;

    /// <summary>Somebody has fallen. Returns who comes now, place by place.</summary>
    /// <param name="alive">How many are there.</param>
    public List<RotlingModel> Call(int alive)
    {
        var left = alive - _arrived;
        var percentageLeft = _first > 0 ? left * 100 / _first : left > 0 ? int.MaxValue : 0;
        return
        [
            .. combat.Rotlings.GroupBy(rotling => rotling.SpawnId!)
                .Where(place => place.Any(rotling => IsDue(rotling.SpawnParameters!.ActivationOnPercentageOfInitialRotlingsAlive)) && _openPlaces.Add(place.Key))
                .SelectMany(place => place),
        ];

        bool IsDue(int percentage) => percentage < 100 && percentage >= percentageLeft;
    }
}
