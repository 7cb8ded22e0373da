namespace Ashmere.Content.Screens;

/// <summary>A door as it may look.</summary>
/// <param name="Lit">Shut, and somebody is up.</param>
/// <param name="Dark">Shut, and nobody is.</param>
/// <param name="Light">What falls out of it while it is open.</param>
public sealed record HouseDoor(SceneObject Lit, SceneObject Dark, SceneObject Light)
{
    /// <summary>How far each stands from the middle of the house.</summary>
    public const float Place = 0.98f;

    /// <param name="chosen">Null while neither is.</param>
    public void Show(bool? chosen) => (Lit.Active, Dark.Active, Light.Active) = (chosen == null, chosen == false, chosen == true);
}
