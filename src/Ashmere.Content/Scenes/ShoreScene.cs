using Ashmere.Content.Environments;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>What stands behind the loading screen, or with "Night" behind errors.</summary>
public sealed class ShoreScene : DeveloperScene
{
    public override void Open(World world) => world.ActiveScene.Add(Shore.Build(Words.Contains("Night") ? Daylight.Night : Daylight.Dusk));
}
