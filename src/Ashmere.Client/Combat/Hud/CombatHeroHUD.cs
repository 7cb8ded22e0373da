using Ashmere.Model;
using Ashmere.Model.Combat;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Combat;

/// <summary>How a companion is doing, at the edge of the screen.</summary>
public sealed class CombatHeroHUD : SceneComponent
{
    /// <summary>The place of the companion that it shows.</summary>
    public string SpawnId { get; set; } = "";

    public CombatHealthBar? HealthBar { get; set; }
}
