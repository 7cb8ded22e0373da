namespace Ashmere.States;

using Korvane.Sdk.Logging;

/// <summary>A scene's root object and whether it was switched on when it was recorded.</summary>
public sealed class SceneObjectSnapshot(SceneObject sceneObject)
{
    private static readonly ILog s_log = LogManager.GetLogger<SceneObjectSnapshot>();

    private readonly string _name = sceneObject.Name;

    public SceneObject SceneObject { get; } = sceneObject;

    public bool IsActive { get; } = sceneObject.Active;

    public void OnExit()
    {
        if (SceneObject.Destroyed)
            s_log.Error(() => $"{_name} cannot be deactivated because it has been destroyed");
        else if (IsActive)
            SceneObject.Active = false;
    }

    public void OnEnter()
    {
        if (SceneObject.Destroyed)
            s_log.Error(() => $"{_name} cannot be activated because it has been destroyed");
        else
            SceneObject.Active = IsActive;
    }
}
