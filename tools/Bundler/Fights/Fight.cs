namespace Bundler.Fights;

using System.Numerics;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>
/// The scene of a fight without pictures: it walks everybody about and issues the commands that the game issues. Who does
/// what to whom, only the commands decide.
/// </summary>
internal abstract class Fight(Session session, Skill skill, Random chance)
{
    private const int FrameMs = 25;
    private const int LongestMs = 10 * 60 * 1000;
    private const int PauseAfterMs = 20 * 1000;
    private const int PauseMs = 5 * 1000;
    private const float SafeMetres = 3;

    private readonly Gunner _gunner = new(session, skill, chance);
    private readonly Throwable _throwable = session.Ged.Get<Throwable>(session.Player.Combat!.Throwable.Id);
    private readonly long _startTime = session.FightTime;
    private (Vector2 Place, long Time)? _thrown;

    protected Session Session { get; } = session;

    protected Skill Skill { get; } = skill;

    protected Random Chance { get; } = chance;

    protected CombatModel Combat { get; } = session.Player.Combat!;

    protected float FrameSeconds => FrameMs / 1000f;

    protected long Time => Session.FightTime;

    protected abstract bool IsWon { get; }

    /// <summary>How many must stand together to be worth a grenade.</summary>
    protected abstract int CrowdSize { get; }

    protected virtual bool IsLost => Combat.PlayerActor.IsDead;

    public FightReport Play()
    {
        var (wait, longestWait) = (0, 0);
        while (!IsWon && !IsLost && Time < _startTime + LongestMs)
        {
            if (Time == _startTime + PauseAfterMs && Combat.PauseDuration == 0)
                Pause();
            Session.Time += FrameMs;
            Session.UpdateHerds();
            var targets = GetTargets();
            wait = targets.Count > 0 ? 0 : wait + FrameMs;
            longestWait = Math.Max(wait, longestWait);
            if (_gunner.Act(targets))
                OnShot();
            Throw(targets);
            Explode(targets);
            Step();
        }
        var player = Combat.PlayerActor;
        return new FightReport(
            IsWon,
            (Time - _startTime) / 1000.0,
            Combat.ShotsFiredCounts,
            Combat.ThrowablesUsed,
            (double)(FixedPoint.Max(0, player.Health) / player.MaxHealth),
            Combat.InfiniteModeCurrentWave,
            longestWait / 1000.0);
    }

    /// <summary>Whom the player sees, the most urgent one first.</summary>
    protected abstract IReadOnlyList<Figure> GetTargets();

    protected abstract void Step();

    /// <summary>Everybody heard that.</summary>
    protected abstract void OnShot();

    /// <summary>The phone rings.</summary>
    private void Pause()
    {
        Session.Run(new PauseCombatCommand(Combat, true));
        Session.Time += PauseMs;
        Session.Run(new PauseCombatCommand(Combat, false));
    }

    /// <summary>Throws where several stand together.</summary>
    private void Throw(IReadOnlyList<Figure> targets)
    {
        if (_thrown != null
            || Combat.ThrowablesUsed >= Skill.Throwables
            || Combat.GetThrowRefusal(Time, Session.Player.GetCurrentThrowableItem()) != null)
            return;
        var reach = (float)_throwable.ExplosionRadius / 2;
        var place = targets.FirstOrDefault(target =>
            target.Distance > SafeMetres
            && targets.Count(other => Vector2.Distance(other.Position, target.Position) < reach) >= CrowdSize);
        if (place == null)
            return;
        Session.Run(new ThrowThrowableCommand(Session.Player));
        _thrown = (place.Position, Time + _throwable.DetonationSeconds.ToMilliseconds());
    }

    private void Explode(IReadOnlyList<Figure> targets)
    {
        if (_thrown is not { } thrown || Time < thrown.Time)
            return;
        _thrown = null;
        var radius = _throwable.ExplosionRadius;
        var hit = targets.Select(target => (target.Model, Distance: (FixedPoint)Vector2.Distance(target.Position, thrown.Place)))
            .Where(target => target.Distance < radius).ToList();
        Session.Run(new DoThrowableDamageCommand(
            Session.Player,
            hit.ConvertAll(target => target.Model),
            hit.ConvertAll(target => FixedPoint.Sin((1 - target.Distance / radius) * FixedPoint.PI / 2))));
        OnShot();
    }
}
