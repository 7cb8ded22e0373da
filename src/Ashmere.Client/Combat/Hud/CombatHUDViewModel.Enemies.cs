using Ashmere.Model.Content;

namespace Ashmere.UX;

// Fights against people: how many are left, or how long the player can still hold out.
public sealed partial class CombatHUDViewModel
{
    private long _secondsLeft;

    public bool HasHumanEnemies => Combat is { HumanEnemies.Count: > 0 } && !ShowDeathTimer;

    public int RaiderCount => Combat?.HumanEnemies.Count ?? 0;

    /// <summary>The id of the text beside their number.</summary>
    public string EnemiesLeft => _player.Mission?.Ref.GetUnwrappedMissionType(Ged.Instance) switch
    {
        MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase => "HumanEnemies.RaidersLeft",
        MissionType.Pvp => "CombatHUD.EnemiesLeft",
        _ => "",
    };

    /// <summary>Nobody stands beside the player any more.</summary>
    public bool ShowDeathTimer => Combat is { IsHumanEnemiesMission: true, AliveCompanions.Count: 0 };

    /// <summary>Stands still in a pause.</summary>
    public long DeathTimerText =>
        Combat is { Paused: false } combat ? _secondsLeft = (combat.ForcedEndTime - _combatController.GetTime()) / 1000 : _secondsLeft;

    private Model.Combat.CombatModel? Combat => _player.Combat;
}
