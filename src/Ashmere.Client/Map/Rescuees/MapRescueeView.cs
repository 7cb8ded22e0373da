namespace Ashmere.Map;

using ObjectPool;

/// <summary>Somebody at a mission who can't get away alone.</summary>
public sealed class MapRescueeView : PoolableBehaviour
{
    private SceneObject? _somebody;

    /// <summary>Everybody who may wait there, in the order of the game data.</summary>
    public required IReadOnlyList<SceneObject> People { get; set; }

    public required Transform Roof { get; set; }

    public void ShowSomebody(int index)
    {
        _somebody?.Destroy();
        _somebody = World.Copy(People[index % People.Count], Roof);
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
