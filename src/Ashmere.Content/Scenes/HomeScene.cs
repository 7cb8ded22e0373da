namespace Ashmere.Content;

using Ashmere.Combat;
using Korvane.Sdk.UX.Globalization;

/// <summary>The home that stands in for a real one at a desk, and what shows the player where he is in it.</summary>
public sealed class HomeScene : DeveloperScene
{
    public override void Open(World world)
    {
        Localization.Instance = new PackagedTexts();
        OwnFloor.Light.ApplyTo(world.Use<WorldLight>());
        world.ActiveScene.Add(OwnFloor.Create());
        Stage.Camera(world, new(0, 1.62f, -0.3f), new(0, 0.6f, 3), 62);
        Stage.Place(world, FloorAssets.MovementBounds(), new(0, 0, -0.3f));
        Stage.Place(world, FloorAssets.PlacementMarker(), new(-0.7f, 0, 3.4f));
        Stage.Place(world, FloorAssets.PlacementMarker(), new(0.7f, 0, 3.4f)).Get<ARPlacementOutline>()!.SetBlockFillActive(true);
        Stage.Place(world, FloorAssets.LookUpSign(), default).Get<ARLookUpSign>()!.FadeIn(0.5f, 0.8f);
    }
}
