namespace Ashmere.Combat;

public sealed class CombatRotlingAnimationController : CombatAnimationController
{
    private const float MinReachSpeed = 0.75f, MaxReachSpeed = 2;

    public bool IsFalling => IsInState("FallOver") || IsInState("Fallen");

    public bool IsCrawling => IsInState("Crawl") || IsInState("Fallen");

    /// <summary>It crawled, and got up to bite the player.</summary>
    public bool IsReared => IsInState("Rear");

    public bool IsStruggling => Animation!.GetBool("struggle") || IsInState("StruggleLoop") || IsInState("StruggleCritical");

    public override void Init(ActorNavigationModel? navigation, Animator animation)
    {
        base.Init(navigation, animation);
        animation.Enabled = true;
        // No two walk in step.
        animation.SetFloat("swayOffset", Chance.Value);
        animation.SetFloat("idleOffset", Chance.Value);
        animation.SetFloat("variation", Chance.Value);
        animation.SetBool("melee", true);
    }

    public void Attack()
    {
        TellCrawling();
        Animation!.SetTrigger("attack");
    }

    public void Stumble()
    {
        Animation!.SetTrigger("stumble");
        Animation.SetInteger("dodgeVariation", Chance.Range(0, 3));
    }

    public void Fall() => Animation!.SetTrigger("fall");

    /// <summary>Never twice the same way.</summary>
    public void Dodge()
    {
        if (Animation!.Current().IsTag("Dodge"))
            return;
        int last = Animation.GetInteger("dodgeVariation"), next = Chance.Range(0, 3);
        Animation.SetTrigger("dodge");
        Animation.SetInteger("dodgeVariation", next == last ? last + 1 : next);
    }

    public void Hurt(float direction)
    {
        TellCrawling();
        Animation!.SetFloat("damageDirection", direction);
        Animation.SetTrigger("damage");
    }

    public void Struggle(bool struggle)
    {
        TellCrawling();
        Animation!.SetBool("struggle", struggle);
    }

    public void CriticalStruggle() => Animation!.SetTrigger("struggleCritical");

    /// <param name="degrees">The way that is left to turn, to the right.</param>
    public void SetTurning(float degrees) => Animation!.SetFloat("turning", Math.Clamp(degrees / 10, -1, 1));

    public void SetReach(bool reaching)
    {
        float reach = Animation!.GetFloat("reach"), delta = World.Clock.Delta;
        if (reach < 1 && reaching)
            Animation.SetFloat("reach", reach + Chance.Range(MinReachSpeed, MaxReachSpeed) * delta);
        else if (reach > 0 && !reaching)
            Animation.SetFloat("reach", reach - MaxReachSpeed * delta);
    }

    /// <summary>Whoever crawls gets up to bite.</summary>
    public void SetRearing(bool rears) => Animation!.SetBool("rear", rears);

    public void SetNoFalling(bool noFalling)
    {
        if (Animation!.GetBool("tooClose") != noFalling)
            Animation.SetBool("tooClose", noFalling);
    }

    /// <summary>Those who rot the most are bent for good.</summary>
    public void SetRotten()
    {
        Animation!.SetFloat("lean", Chance.Range(0f, 0.3f));
        Animation.SetLayerWeight(Animation.FindLayer("Spine"), Chance.Range(0.35f, 0.75f));
    }

    /// <summary>Blows and bites move the upper body alone, which has to stay up from the ground.</summary>
    private void TellCrawling() => Animation!.SetBool("crawling", IsCrawling);

    private bool IsInState(string name) => Animation!.Current().IsName(name);
}
