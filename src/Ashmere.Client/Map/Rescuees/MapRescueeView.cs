namespace Ashmere.Map;

using Korvane.Sdk.Math;
using ObjectPool;

/// <summary>Somebody at a mission who can't get away alone.</summary>
public sealed class MapRescueeView : PoolableBehaviour
{
    private SceneObject? _somebody;

    /// <summary>Everybody who may wait there.</summary>
    public required IReadOnlyList<SceneObject> People { get; set; }

    public required Transform Roof { get; set; }

    /// <summary>At the same mission always the same one.</summary>
    public void ShowSomebody(string missionId)
    {
        _somebody?.Destroy();
        _somebody = World.Copy(People[(int)((uint)missionId.GetFnv1aHashCode() % People.Count)], Roof);
        Struggle();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Struggle();
    }

    private void Struggle()
    {
        foreach (var animator in Owner.GetAllBelow<Animator>())
            animator.SetBool("struggle", true);
    }
}
