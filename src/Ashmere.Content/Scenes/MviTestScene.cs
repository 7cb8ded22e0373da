namespace Ashmere.Content;

using Ashmere.Content.Screens;
using Ashmere.Test;

/// <summary>What bindings can do, with a view model that consists of chance.</summary>
public sealed class MviTestScene : DeveloperScene
{
    public override void Open(World world)
    {
        world.SceneSource = SceneDesign.Find;
        Localization.Instance = new PackagedTexts();
        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas().Out(out var canvas), new MviTestSceneManager { TargetCanvas = canvas } });
    }
}
