using Ashmere.Audio;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.Combat;

/// <summary>A companion of the player, or somebody who fights against him.</summary>
public sealed partial class CombatHeroView : CombatActorView
{
    private List<float> _peekDirections = [];
    private CombatController? _combatController;
    private bool _isCompanion;

    /// <summary>A shot or a blow has landed.</summary>
    public event HeroAttackEventHandler? HeroAttack;

    [NotCopied]
    public CombatHeroModel? Model { get; set; }

    public override CombatActorModel? ActorModel => Model;

    public SceneObject? Head { get; private set; }

    /// <summary>Whoever is nearest of those that it fights.</summary>
    [NotCopied]
    public CombatActorView? NearestActor { get; set; }

    /// <summary>How many rotlings it draws upon itself.</summary>
    public int MaxAggroTargets { get; private set; }

    public void Init(
        HeroAudioProfile audioProfile, CombatController combatController, WeaponClass weaponClass, Transform groundPlane, CombatCamera combatCamera,
        MeleeAttackPoint? attackPoint, bool isAREnabled, bool isCompanion, int maxAggroTargets)
    {
        _combatController = combatController;
        _isCompanion = isCompanion;
        MaxAggroTargets = maxAggroTargets;
    }

    public void SetCoverDirections(List<float> directions) => _peekDirections = directions;

    /// <summary>A companion who can't go on leaves the fight alive.</summary>
    public void Escape() => Owner.Active = false;

    public override void Restart()
    {
        Head = Owner.Find("Bind_Head");
        foreach (CombatCollider collider in Owner.GetAllBelow<CombatCollider>(includeInactive: true))
            collider.ParentActor = this;
    }

    public override void Recycle()
    {
        HeroAttack = null;
        (Model, NearestActor) = (null, null);
        base.Recycle();
    }

    private void AttackConnected()
    {
        if (Target != null)
            HeroAttack?.Invoke(this, Target);
    }
}
