namespace Ashmere.Content;

/// <summary>What stands behind the loading screen.</summary>
public sealed class ShoreScene : DeveloperScene
{
    public override void Open(World world) => world.ActiveScene.Add(Shore.Build());
}
