namespace Ashmere.Combat;

// Scenes that a lesson plays with the actors of a fight.
public abstract partial class CombatActorView
{
    private bool _startedCutscene;

    public bool IsInCutscene { get; private set; }

    /// <summary>The animator's switch that plays it.</summary>
    protected string CurrentCutsceneAnimation { get; private set; } = "";

    public void StartCutscene(string animation)
    {
        CurrentCutsceneAnimation = animation;
        _startedCutscene = IsInCutscene = true;
    }

    public virtual void StopCutscene()
    {
        CurrentCutsceneAnimation = "";
        _startedCutscene = IsInCutscene = false;
    }

    /// <summary>True once for each scene.</summary>
    protected bool TakeCutscene()
    {
        var started = _startedCutscene;
        _startedCutscene = false;
        return started;
    }
}
