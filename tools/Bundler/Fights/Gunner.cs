namespace Bundler.Fights;

using System.Numerics;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;

/// <summary>The player's hands: picks targets, aims as well as the skill allows, shoots, reloads and throws.</summary>
internal sealed class Gunner
{
    private readonly Session _session;
    private readonly Skill _skill;
    private readonly Random _chance;
    private readonly Weapon _weapon;
    private readonly ShootCommand _shoot;
    private Figure? _target;
    private Vector2 _error;
    private bool _aimsAtHead;
    private long _readyTime, _aimTime;

    public Gunner(Session session, Skill skill, Random chance)
    {
        (_session, _skill, _chance) = (session, skill, chance);
        _weapon = session.Ged.Get<Weapon>(Combat.Weapon.Id);
        _shoot = new ShootCommand(session.Player);
    }

    private CombatModel Combat => _session.Player.Combat!;

    /// <summary>Returns whether a shot fell.</summary>
    /// <param name="targets">The most urgent one first.</param>
    public bool Act(IReadOnlyList<Figure> targets)
    {
        var time = _session.FightTime;
        if (Combat.Weapon.ClipAmmo < 1)
        {
            _session.Run(new ReloadWeaponCommand(Combat));
            _target = null;
            return false;
        }
        if (targets.Count == 0 || Combat.GetShotRefusal(time) != null)
            return false;

        if (_target?.Model.IsAlive != true || !targets.Contains(_target))
        {
            _target = targets[0];
            _readyTime = Math.Max(_readyTime, time + _skill.ReactionMs);
            Aim();
        }
        if (_weapon.WeaponClass == WeaponClass.Bow && !Combat.ChargingWeapon)
        {
            _session.Run(new StartChargingWeaponCommand(Combat));
            _readyTime = Math.Max(_readyTime, time + (_weapon.WeaponChargeDelay + _weapon.WeaponChargeTime).ToMilliseconds());
        }
        if (time < _readyTime)
            return false;

        Shoot(targets);
        if ((_weapon.FireMode != FireMode.Auto || _skill.OnlyTaps) && !Combat.IsBurstFiring)
            _readyTime = time + _skill.TapMs;
        if (time >= _aimTime + _skill.TapMs)
            Aim();
        return true;
    }

    /// <summary>Nobody aims twice at quite the same spot. A scope helps.</summary>
    private void Aim()
    {
        _aimTime = _session.FightTime;
        var error = _skill.AimError / Math.Sqrt(Math.Max(1, (double)_weapon.ScopeZoomLevel));
        _error = new Vector2(Draw(), Draw());
        _aimsAtHead = _chance.NextDouble() < _skill.Heads && _target!.HeadCollider == ColliderType.Head;
        if (_skill.Misses > 0 && _chance.NextDouble() < _skill.Misses)
            _error = new Vector2(0, 2);

        float Draw() => (float)(error * (_chance.NextDouble() + _chance.NextDouble() + _chance.NextDouble() - 1.5) * 2);
    }

    private void Shoot(IReadOnlyList<Figure> targets)
    {
        _session.Run(new ApplyRecoilCommand(Combat, _weapon.FireMode == FireMode.Auto));
        var aim = _target!.GetAim(_aimsAtHead) + _error + ToVector(Combat.CurrentRecoilVector);
        List<CombatPlayerShotHit> hits;
        if (Combat.Weapon.BulletsPerShot > 1)
        {
            _session.Run(new SpreadBulletsCommand(Combat));
            hits = [.. Combat.CurrentBulletSpreadVectors!.Select(spread => Trace(aim + ToVector(spread), 1)[0])];
            _session.Run(new InitMultiHitCommand(Combat, hits.Count));
        }
        else
        {
            hits = Trace(aim, _weapon.BulletPenetrationAmount + 1);
            if (_weapon.BulletPenetrationAmount > 0)
                _session.Run(new InitMultiHitCommand(Combat, hits.Count));
        }
        _shoot.UpdateTargets(hits);
        _session.Run(_shoot);

        List<CombatPlayerShotHit> Trace(Vector2 aim, int bodies)
        {
            List<CombatPlayerShotHit> found = [];
            foreach (var figure in targets.OrderBy(figure => figure.Distance))
                if (found.Count < bodies && figure.Trace(aim, _weapon is { BulletsPerShot: 1, BulletPenetrationAmount: 0 }) is { } part)
                    found.Add(new()
                    {
                        EntityColliderType = part,
                        PenetrationDepth = found.Count,
                        Details = new() { ActorModel = figure.Model, EntityType = GetEntityType(figure.Model) },
                    });
            return found.Count > 0 ? found : [default];
        }
    }

    private static CombatEntityType GetEntityType(CombatActorModel actor) => actor switch
    {
        RotlingModel => CombatEntityType.Rotling,
        CombatHeroModel => CombatEntityType.Hero,
        CoverModel => CombatEntityType.Cover,
        _ => CombatEntityType.Prop,
    };

    private static Vector2 ToVector(Korvane.Sdk.Math.FixedVec2 vector) => new((float)vector.X, (float)vector.Y);
}
