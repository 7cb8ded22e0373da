namespace Ashmere.UX;

/// <summary>Where the mark of the chosen tab goes on the page of heroes and weapons.</summary>
public sealed class PlayerTeamInfoHolder : SceneComponent
{
    public UiRect? TeamContainer { get; set; }
    public UiRect? WeaponContainer { get; set; }
}
