namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>The companion and the weapon for each stage of a tournament's attempt.</summary>
public sealed class TournamentLoadout
{
    public List<string> Companions = [];
    public List<string> Weapons = [];

    public TournamentLoadout() { }

    public TournamentLoadout(List<string> companions, List<string> weapons)
    {
        Companions = companions;
        Weapons = weapons;
    }

    /// <summary>Whether there is one of each for every stage. Others count as no loadout.</summary>
    public bool IsValid =>
        Companions.Count == TournamentConstants.NumberOfAttemptStages
        && Weapons.Count == TournamentConstants.NumberOfAttemptStages;

    public void UpdateLoadout(List<string> companions, List<string> weapons)
    {
        Companions = [.. companions];
        Weapons = [.. weapons];
    }

    /// <summary>Removes the item from the first stage that has it.</summary>
    public void Remove(string itemId)
    {
        Companions.Remove(itemId);
        Weapons.Remove(itemId);
    }

    /// <summary>What the score is multiplied by for the tags of the loadout.</summary>
    public FixedPoint CalculateHooksMultipliers(Ged ged, List<(string Hook, FixedPoint Multiplier)>? hooks)
    {
        FixedPoint multiplier = 1;
        if (hooks != null && IsValid)
            foreach (var (hook, factor) in hooks)
                if (IsHookActive(ged, hook))
                    multiplier += factor;
        return multiplier;
    }

    public bool IsHookActive(Ged ged, string hookDefinition) =>
        Companions.Concat(Weapons).Any(id => ged.Get<Item>(id).Tags?.Contains(hookDefinition) == true);

    /// <summary>The companions, each with the weapon of its stage.</summary>
    public string ToCSVString() => string.Join(",", Companions.Zip(Weapons, (companion, weapon) => $"{companion},{weapon}"));
}
