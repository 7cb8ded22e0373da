namespace Bundler.Fights;

using Ashmere.Model.Content;

/// <summary>How well somebody plays.</summary>
/// <param name="AimError">How far from its mark a shot goes, in metres for each metre of distance.</param>
/// <param name="Heads">The share of shots that are meant for the head.</param>
/// <param name="ReactionMs">Until the aim rests on a new target.</param>
/// <param name="TapMs">Between two taps at the same target.</param>
/// <param name="Throwables">Spent in a fight that asks for them.</param>
/// <param name="Misses">The share of shots that go wide altogether, whatever the distance.</param>
/// <param name="OnlyTaps">Lets go of the trigger after each shot, even that of an automatic weapon.</param>
internal sealed record Skill(string Name, double AimError, double Heads, int ReactionMs, int TapMs, int Throwables, double Misses = 0, bool OnlyTaps = false)
{
    /// <summary>In the first hour: one shot a second, every third of them at nobody.</summary>
    public static readonly Skill Newcomer = new("Newcomer", 0.01, 0, 1000, 1000, 0, 1 / 3.0, OnlyTaps: true);

    public static readonly Skill Middling = new("Middling", 0.03, 0.4, 1000, 480, 1);

    public static readonly Skill Good = new("Good", 0.016, 0.85, 650, 320, 2);

    /// <summary>Fights against rotlings are tuned in the game itself, by a hand that finds its next target sooner.</summary>
    public static Skill GetMiddling(MissionType type) => type is MissionType.Encounter or MissionType.InfestedSite ? Middling with { ReactionMs = 550 } : Middling;
}
