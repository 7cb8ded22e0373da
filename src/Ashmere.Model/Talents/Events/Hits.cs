/*
 * Each single flag stands for one event that SubscribeToHits subscribes to; the combined ones pick
 * several, such as AtRotlings, 1 | 4 = 5.
 */
namespace Ashmere.Model;

/// <summary>Which hits a talent hears of.</summary>
[Flags]
public enum Hits
{
    ShotsAtRotlings = 1,
    ShotsAtHumans = 2,
    AttacksOnRotlings = 4,
    AttacksOnHumans = 8,

    Shots = ShotsAtRotlings | ShotsAtHumans,
    Attacks = AttacksOnRotlings | AttacksOnHumans,
    AtRotlings = ShotsAtRotlings | AttacksOnRotlings,
    AtHumans = ShotsAtHumans | AttacksOnHumans,
    All = Shots | Attacks,
}
