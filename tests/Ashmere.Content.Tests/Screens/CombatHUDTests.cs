namespace Ashmere.Content.Tests.Screens;

using Ashmere.Combat;
using Ashmere.Content.Screens;
using Ashmere.UX;
using Korvane.Sdk.Core;

public sealed class CombatHUDTests
{
    [Fact]
    public void What_marks_a_place_in_the_fight_lies_over_all_of_a_wide_window()
    {
        var world = new World();
        AssetHolder.Resources = DesignerAssets.Make;
        world.Use<Screen>().Size = new(1600, 900);
        foreach (var root in SceneDesign.Find(nameof(CombatHUD))!)
            world.ActiveScene.Add(root);
        world.Frame(0.02f);

        var marked = (UiRect)world.Find<NearestHeadMark>()!.Transform.Parent!;
        Assert.Equal(Canvas.ReferenceSize.Y * 16 / 9, marked.Width, 1f);
    }
}
