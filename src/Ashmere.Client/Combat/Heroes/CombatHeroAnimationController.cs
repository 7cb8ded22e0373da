/*
 * Translates a hero's actions into parameters, triggers and states of his animator, and answers
 * questions by reading them back. Most calls act on the animator directly, but the cover direction
 * is only noted and then approached frame by frame in OnFrame. While the hero poses, OnFrame plays
 * his idle inserts and leaves out everything for the fight. Resurrect clears the fields when a
 * pooled hero is used again.
 */
namespace Ashmere.Combat;

/// <summary>Tells a hero's animator what the hero does in a fight; <c>Posed</c> has what he does outside of it.</summary>
public sealed partial class CombatHeroAnimationController : CombatAnimationController
{
    private const float CoverTurnSpeed = 3, AimDamping = 0.1f, AimDownDamping = 0.2f, LoweringSeconds = 0.15f, MostTurning = 10, WidestAim = 90;
    private const int WeaponLayer = 1;

    private float _targetCoverDirection;

    private AnimatorStateInfo Body => Animation!.Current();

    /// <summary>
    /// Ten degrees or more count as full turning: 5 gives 0.5, and -25 gives -1. Damping and frame
    /// time go along to ease the change, so this is meant to be called again and again.
    /// </summary>
    public void SetTurning(float degrees) => Animation!.SetFloat("turning", Math.Clamp(degrees / MostTurning, -1, 1), AimDamping, World.Clock.Delta);

    public void SetAiming(float angleDiff, float aimDownAmount)
    {
        Animation!.SetFloat("aimDirection", Math.Clamp(angleDiff / WidestAim, -1, 1), AimDamping, World.Clock.Delta);
        Animation.SetFloat("aimDownAmount", aimDownAmount, AimDownDamping, World.Clock.Delta);
    }

    public void SetRaisedWeapon(bool raised) => Animation!.SetBool("raiseWeapon", raised);

    /// <summary>
    /// Asks which state the weapon layer is in, not what SetRaisedWeapon wished for, so the answer
    /// may lag behind the order.
    /// </summary>
    public bool IsWeaponRaised() => Animation!.Current(WeaponLayer) is var state && (state.IsName("WeaponRaised") || state.IsName("CoverAim"));

    /// <summary>At once, whatever he was about to do with it.</summary>
    public void LowerWeapon()
    {
        // A trigger still waiting would otherwise start the shot after the weapon has come down.
        Animation!.ResetTrigger("attack");
        Animation.Play("Lowered", WeaponLayer, blend: LoweringSeconds);
    }

    /// <summary>Whether his next shot begins with the weapon held low, so that everybody sees it coming.</summary>
    public void SetTakingAim(bool takesAim) => Animation!.SetFloat("takesAim", takesAim ? 1 : 0, AimDamping, World.Clock.Delta);

    /// <summary>Whoever is held, or runs from it, has no weapon to aim with.</summary>
    public void Struggle(bool struggle)
    {
        // Happens at the end of a struggle too, so the weapon stays down until SetRaisedWeapon is
        // called again.
        SetRaisedWeapon(false);
        Animation!.SetBool("struggle", struggle);
    }

    public void SetInCover(bool inCover) => Animation!.SetBool("inCover", inCover);

    public bool IsCovering() => Animation!.GetBool("inCover");

    public void SetCoverDirection(float direction) => _targetCoverDirection = direction;

    public void ToggleIntro(bool isIntro) => Animation!.SetBool("intro", isIntro);

    public void SetMelee(bool isMelee) => Animation!.SetBool("melee", isMelee);

    public void Hurt() => Animation!.SetTrigger("damage");

    public void ToggleAttackCrawling(bool crawling) => Animation!.SetBool("attackCrawling", crawling);

    /// <summary>
    /// The variations are set before the trigger, so that the attack starts with them. The ranged
    /// one is random; the melee one flips about the middle, 0 to 1 and back, so blows alternate.
    /// </summary>
    public void Attack()
    {
        Animation!.SetFloat("rangedVariation", Chance.Value);
        Animation.SetFloat("meleeVariation", 1 - Animation.GetFloat("meleeVariation"));
        Animation.SetTrigger("attack");
    }

    public void AOEAttack() => Animation!.SetTrigger("aoe");

    public void EscapeBattle() => Animation!.SetTrigger("loseStruggle");

    public bool IsEscaping() => Body.IsName("Escape");

    public void ConcludeEscape() => Animation!.SetTrigger("endEscape");

    public void SetDuck(bool duck) => Animation!.SetBool("duck", duck);

    /// <summary>
    /// Needs both the state and the wish: false while he has yet to go down, and false again as
    /// soon as he is told to rise.
    /// </summary>
    public bool IsDucking() => (Body.IsName("Duck") || Body.IsName("Dodgeroll")) && IsCoverDucking();

    /// <summary>Whether it means to.</summary>
    public bool IsCoverDucking() => Animation!.GetBool("duck");

    public void SetRetreating(bool retreating) => Animation!.SetBool("retreating", retreating);

    /// <summary>
    /// The trigger starts the stun, and the flag tells whether it lasts; ending it needs the flag
    /// alone.
    /// </summary>
    public void SetStunned(bool stunned)
    {
        if (stunned)
            Animation!.SetTrigger("stun");
        Animation!.SetBool("stunned", stunned);
    }

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _targetCoverDirection = 0;
        // A hero who was last on show would otherwise skip the fight's part of OnFrame.
        StopPosing();
    }

    protected override void OnFrame()
    {
        if (_isPosed)
        {
            PlayInserts();
            return;
        }

        base.OnFrame();
        // Goes a share of the remaining way: a frame of 0.1 seconds covers 0.3 of it, so from 0
        // towards 1 comes 0.3, then 0.51. The limit of 1 keeps a long frame from overshooting.
        Animation?.SetFloat(
            "coverDirection", float.Lerp(Animation.GetFloat("coverDirection"), _targetCoverDirection, MathF.Min(World.Clock.Delta * CoverTurnSpeed, 1)));
    }
}
