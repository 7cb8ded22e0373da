/*
 * Keeps the fight's tallies and the score of a fight at a bait. Kill has AddKill count a death
 * once, then takes the target off its list and, for a human enemy, lets a waiting hero step in.
 * The score side works in two steps: a hit or blast is first valued without the multiplier, then
 * AddBaitScore adds it to Score. Shot sequences and blasts also move the multiplier up or down,
 * and ChangeMultiplier keeps those moves within the limits of the current wave.
 */
namespace Ashmere.Model.Combat;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// What the fight counts, and the score of a fight at a bait.
public sealed partial class CombatModel
{
    public void AddShot() => ShotsFiredCounts++;

    public void AddHeadshot() => HeadshotsCount++;

    public void AddHeadshotKill() => HeadshotKills++;

    public void ThrowableUsed() => ThrowablesUsed++;

    /// <summary>
    /// The largest number stands for no forced end. LoseCompanion replaces it when the last stand
    /// begins.
    /// </summary>
    public bool IsForcedEndActive() => ForcedEndTime != long.MaxValue;

    /// <summary>False when the death has been counted before.</summary>
    public bool AddKill(CombatActorModel model, KillAccessory killAccessory)
    {
        // The mark on the actor keeps a second report of the same death from changing a list or
        // the wave's count.
        if (model.DeathIsRegistered)
            return false;
        Count(ref KillCounts);
        // The flags are tested one by one, so a kill with Headshot and Grenade adds one to each of
        // those lists as well as one to KillCounts.
        if (killAccessory.HasFlag(KillAccessory.Headshot))
            Count(ref HeadshotKillCounts);
        if (killAccessory.HasFlag(KillAccessory.Grenade))
            Count(ref GrenadeKillCounts);
        if (killAccessory.HasFlag(KillAccessory.DestructibleProp))
            Count(ref DestructiblePropKillCounts);
        if (model is RotlingModel)
            RotlingsKilledInWave++;
        model.DeathIsRegistered = true;
        return true;

        void Count(ref List<CombatActorCount> counts)
        {
            // An actor of another type, such as a prop, adds to no list, yet its death is still
            // registered and AddKill returns true.
            if (model is RotlingModel rotling)
                AddRotlingKillCount(ref counts, rotling);
            else if (model is CombatHeroModel hero)
                AddHeroKillCount(ref counts, hero);
            else if (model is CoverModel cover)
                AddCoverKillCount(ref counts, cover);
        }
    }

    /// <summary>
    /// Counts the death of somebody on the other side and takes him out of the fight. False when it has been counted before.
    /// </summary>
    public bool Kill(CombatActorModel target, KillAccessory killAccessory, long time, Ged ged)
    {
        // Props, rescuees and the player are turned away before anything is counted or marked.
        if (target is not (RotlingModel or CombatHeroModel or CoverModel))
            return false;
        var isNew = AddKill(target, killAccessory);
        if (target is RotlingModel rotling)
            Rotlings.Remove(rotling);
        else if (target is CoverModel cover)
            Covers.Remove(cover);
        else if (target is CombatHeroModel enemy)
        {
            // Must come before the removal: StageNextHero looks the dead hero up in HumanEnemies
            // to find his side, and would otherwise stage nobody.
            StageNextHero(enemy, time, ged);
            DeadHumanEnemies.Add(enemy);
            HumanEnemies.Remove(enemy);
        }
        return isNew;
    }

    public void AddRotlingKillCount(ref List<CombatActorCount> counts, RotlingModel rotling)
    {
        // Rotlings are grouped by type. The tags come from the first one killed, and later kills
        // only raise the count.
        if (counts.Find(count => count.RotlingType == rotling.RotlingType) is { } known)
            known.Count++;
        else
            counts.Add(new() { Count = 1, RotlingType = rotling.RotlingType, Tags = rotling.Tags });
    }

    public void AddHeroKillCount(ref List<CombatActorCount> counts, CombatHeroModel hero) =>
        AddKillCount(counts, hero.Id, hero.Tags, isHuman: true);

    public void AddCoverKillCount(ref List<CombatActorCount> counts, CoverModel cover) =>
        AddKillCount(counts, cover.Id, cover.Tags, isHuman: false);

    /// <summary>
    /// Sums every entry of KillCounts, and AddKill puts heroes and covers there, too.
    /// </summary>
    public int GetTotalRotlingKillCount() => KillCounts.Sum(count => count.Count);

    public FixedPoint GetMultiplier() => _multiplier;

    /// <summary>
    /// Sets the current multiplier back to the new base as well, so whatever kills had added to it
    /// is gone.
    /// </summary>
    public void UpdateBaseMultiplier(FixedPoint multiplier) => _multiplier = _baseMultiplier = multiplier;

    /// <summary>The last wave that gives more score goes on for ever.</summary>
    public Bait GetCurrentBaitWave(Ged ged) =>
        ged.Get<Bait>(BaitType + Math.Clamp(InfiniteModeCurrentWave, 1, 35).ToString(CultureInfo.InvariantCulture));

    /// <summary>Returns by how much the multiplier changed.</summary>
    public FixedPoint IncreaseMultiplier(int kills, Ged ged)
    {
        // The wave number is held between 1 and 35 for the lookup, so wave 40 still earns by the
        // values of wave 35.
        var wave = GetCurrentBaitWave(ged);
        var change = ChangeMultiplier(kills * wave.MultiplierPerKill, wave);
        MaxMultiplier = FixedPoint.Max(MaxMultiplier, _multiplier);
        return change;
    }

    /// <summary>Returns by how much the multiplier changed.</summary>
    public FixedPoint DecreaseMultiplier(Ged ged)
    {
        var wave = GetCurrentBaitWave(ged);
        return ChangeMultiplier(-wave.MultiplierDecrease, wave);
    }

    /// <summary>A hit's score without the multiplier. Damage that the target had no health left for earns nothing.</summary>
    public FixedPoint CalcRawBaitScore(
        FixedPoint damage, FixedPoint healthBeforeDamage, FixedPoint maxHealth, int rotlingLevel) =>
        100 * FixedPoint.Min(damage, healthBeforeDamage) / maxHealth * rotlingLevel;

    /// <summary>Returns what was added.</summary>
    public FixedPoint AddBaitScore(FixedPoint rawScoreDelta, bool useMultiplier)
    {
        // Only a multiplied score is rounded. AddExplosionScore multiplies beforehand and passes
        // false, so that the multiplier isn't applied twice.
        var delta = useMultiplier ? FixedPoint.Round(rawScoreDelta * _multiplier) : rawScoreDelta;
        Score += delta;
        return delta;
    }

    private static void AddKillCount(List<CombatActorCount> counts, string id, string? tags, bool isHuman)
    {
        if (counts.Find(count => count.Id == id) is { } known)
            known.Count++;
        else
            counts.Add(new() { Count = 1, Id = id, IsHuman = isHuman, Tags = tags });
    }

    private FixedPoint ChangeMultiplier(FixedPoint delta, Bait wave)
    {
        var before = _multiplier;
        // The wave's limit counts from the base. With a base of 1 and a WaveMaxMultiplier of 3 the
        // range is 1 to 4: from 3.5, a delta of 1 ends at 4 and 0.5 is returned. A decrease at the
        // base returns 0.
        _multiplier = FixedPoint.Clamp(before + delta, _baseMultiplier, wave.WaveMaxMultiplier + _baseMultiplier);
        return _multiplier - before;
    }
}
