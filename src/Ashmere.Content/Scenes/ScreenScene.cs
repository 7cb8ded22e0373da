using Ashmere.Content.Environments;
using Ashmere.Content.Screens;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Content;

/// <summary>
/// Popups with example data, each opened on the one before: `./play --scene "Screen MessagePopup TooltipPopup"`.
/// </summary>
public sealed class ScreenScene : DeveloperScene
{
    public override void Open(World world)
    {
        world.SceneSource = SceneDesign.Find;
        AssetHolder.Resources = DesignerAssets.Make;
        Localization.Instance = new PackagedTexts();
        world.ActiveScene.Add(Street.Build(Daylight.Dusk));
        Stage.Camera(world, new(0, 1.7f, -4), new(0, 1.6f, 20), 60);
        world.Keep(PopupDesign.SharedCamera());
        string[] names = Words.Length > 0 ? Words : ["MessagePopup"];
        foreach (string name in names)
        {
            PopupDesign design = SceneDesign.All.OfType<PopupDesign>().FirstOrDefault(d => d.Name == name)
                ?? throw new ArgumentException($"There is no popup {name}. There are: {string.Join(", ", SceneDesign.All.OfType<PopupDesign>().Select(d => d.Name))}.");
            design.OpenPreview();
        }
    }
}
