namespace ObjectPool;

using Korvane.Engine;

/// <summary>A component that lives several lives on an object from the pool.</summary>
public abstract class PoolableBehaviour : SceneComponent
{
    /// <summary>Added at run time and gone with the next <see cref="Detach"/>; the pool doesn't know it.</summary>
    public bool Temporary { get; private set; }

    public bool Resurrected { get; internal set; }

    public bool Restarted { get; internal set; }

    /// <summary>The object is about to be handed out, still switched off.</summary>
    public virtual void Resurrect(bool newInstance)
    {
    }

    /// <summary>The object came on, once for each time it is handed out.</summary>
    public virtual void Restart()
    {
    }

    /// <summary>The object goes back to the pool.</summary>
    public virtual void Recycle()
    {
    }

    public void Attach(bool persistent)
    {
        Temporary = !persistent;
        if (persistent)
            PoolManager.Instance?.ForgetScripts(Owner);
        if (!Resurrected)
        {
            Resurrected = true;
            Resurrect(true);
        }
    }

    /// <summary>Takes a temporary component off its object; any other one only by force.</summary>
    public void Detach(bool force)
    {
        if (!Temporary && !force)
            return;

        if (!Temporary)
            PoolManager.Instance?.ForgetScripts(Owner);
        Recycle();
        Resurrected = false;
        Restarted = false;
        Destroy();
    }

    /// <summary>A class that overrides this calls it too.</summary>
    protected override void OnEnable()
    {
        if (!Resurrected)
        {
            Resurrected = true;
            Resurrect(true);
        }

        if (!Restarted)
        {
            Restarted = true;
            Restart();
        }
    }
}
