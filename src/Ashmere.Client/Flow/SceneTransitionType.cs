namespace Ashmere.States;

/// <summary>Whether the scene that is left, and the one that comes, stand alone or may stay loaded beside others.</summary>
public enum SceneTransitionType : byte
{
    /// <summary>The scene is there already.</summary>
    None = 0,
    SingleToSingle = 1,
    SingleToAdditive = 2,
    AdditiveToSingle = 3,
    AdditiveToAdditive = 4,
}
