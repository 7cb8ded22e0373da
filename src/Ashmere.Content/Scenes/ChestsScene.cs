using Ashmere.Content.Environments;
using Ashmere.Content.Shapes;
using Ashmere.Content.Weapons;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Content;

/// <summary>Every chest that the game data paints, to be looked at while its colours are chosen.</summary>
public sealed class ChestsScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Day);
        Ged ged = Ged.Instance = Game.ReadGameData(content => File.ReadAllBytes(Path.Combine(world.Use<Folders>().Packaged, content)));
        AssetHolder.Resources = DesignerAssets.Make;
        Camera camera = Stage.Camera(world, new(0, 1.9f, -7), new(0, 1.9f, 0), 42);
        camera.Background = CameraBackground.Color;
        camera.BackgroundColor = Color.Hex("#F6EEDC");
        foreach ((int i, ChestCustomization paint) in ged.All<ChestCustomization>().Index())
        {
            SceneObject chest = ChestModel.Create(Inks.Wood, SpriteCatalogue.Chests[paint.Template].Pips);
            chest.Get<GachaPackCustomizer>()!.Init(paint);
            Stage.Place(world, chest, new(i % 2 * 1.5f - 0.75f, 3 - i / 2 * 1.3f, 0), yaw: 160, scale: 0.8f);
        }
    }
}
