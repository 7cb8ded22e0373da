using Ashmere.Content.Environments;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>The home that stands in for a real one at a desk.</summary>
public sealed class HomeScene : DeveloperScene
{
    public override void Open(World world)
    {
        OwnFloor.Light.ApplyTo(world.Use<WorldLight>());
        world.ActiveScene.Add(OwnFloor.Create());
        Stage.Camera(world, new(0, 1.62f, -0.3f), new(0, 1.2f, 4), 62);
    }
}
