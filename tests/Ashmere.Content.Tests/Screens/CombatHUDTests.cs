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
        var mark = SceneDesign.Find(nameof(CombatHUD))!.Select(root => root.GetBelow<NearestHeadMark>(includeInactive: true)).First(found => found != null)!;
        var picture = (UiRect)mark.Transform.Parent!;
        world.ActiveScene.Add(new UiNode("Screen") { new Canvas(), picture.Owner });
        world.Frame(0.02f);

        Assert.Equal(Canvas.ReferenceSize.Y * 16 / 9, picture.Width, 1f);
    }
}
