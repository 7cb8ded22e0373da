namespace Ashmere.Content;

using Ashmere.Content.Weapons;
using Ashmere.Model;
using Korvane.Sdk.Core;

/// <summary>
/// Every chest that the game data paints, to be looked at while its colours are chosen. `./play --scene "Chests Picture"`
/// saves them as a large picture without a ground, for the art of an event.
/// </summary>
public sealed class ChestsScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Day);
        var ged = Ged.Instance = Game.ReadGameData(content => File.ReadAllBytes(Path.Combine(world.Use<Folders>().Packaged, content)));
        AssetHolder.Resources = DesignerAssets.Make;
        var camera = Stage.Camera(world, new(0, 1.9f, -7), new(0, 1.9f, 0), 42);
        camera.Background = CameraBackground.Color;
        camera.BackgroundColor = Color.Hex("#F6EEDC");
        foreach ((var i, var paint) in ged.All<ChestCustomization>().Index())
        {
            var chest = ChestModel.Create(Inks.Wood, SpriteCatalogue.Chests[paint.Template].Pips);
            chest.Get<GachaPackCustomizer>()!.Init(paint);
            Stage.Place(world, chest, new(i % 2 * 1.5f - 0.75f, 3 - i / 2 * 1.3f, 0), yaw: 160, scale: 0.8f);
        }

        if (Words is ["Picture"])
            camera.Owner.Add(new EventPackScreenshotTool { SceneCamera = camera }).TakeScreenshot();
    }
}
