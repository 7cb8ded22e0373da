namespace Ashmere.Combat;

using Korvane.Sdk.Audio;
using ObjectPool;

/// <summary>A fence that holds back the rotlings behind it until its middle gives way.</summary>
public sealed class CombatFenceView : PoolableBehaviour
{
    /// <summary>What stays in the way for good.</summary>
    public List<SceneObject> NavColliders { get; set; } = [];

    /// <summary>What is in the way until the fence breaks.</summary>
    public required SceneObject BreakingCollider { get; set; }

    /// <summary>Those behind it: once all have fallen, it breaks.</summary>
    [NotCopied]
    public List<CombatRotlingView> RotlingsRequiredToBreak { get; } = [];

    public bool Broken { get; private set; }

    public void Break()
    {
        AudioEventManager.Instance.PlayEvent("Combat/FenceBreak");
        Broken = true;
        BreakingCollider.Active = false;
        // Its boards lie down, and nothing may hang where they stood.
        Get<Collider>()?.Enabled = false;
        Get<Animator>()?.SetTrigger("break");
    }

    public override void Restart()
    {
        Broken = false;
        BreakingCollider.Active = true;
        Get<Collider>()?.Enabled = true;
    }

    public override void Recycle()
    {
        RotlingsRequiredToBreak.Clear();
        Get<Animator>()?.ResetTrigger("break");
    }
}
