namespace Ashmere.Content.Tests.Screens;

using System.Reflection;
using Ashmere.Content.Screens;
using Ashmere.Test;
using Ashmere.Test.Extensions;
using Korvane.Sdk.Core;
using Korvane.TestRunner;

/// <summary>What test runners outside the game rely on.</summary>
public sealed class TestIdTests
{
    /// <summary>On cards that lists make.</summary>
    private static readonly string[] s_listed =
    [
        UIElements.CollectionPopup.Action.CollectibleCard, UIElements.ShopPopup.Action.ShopItemBasic, UIElements.ShopPopup.Action.ShopItemFeature,
        UIElements.SocialWidget.Action.JoinLeaveButton,
    ];

    private readonly World _world = new();

    [Fact]
    public void Every_id_marks_a_part_of_the_screen_that_it_names()
    {
        AssetHolder.Resources = DesignerAssets.Make;
        _world.Keep(PopupDesign.SharedCamera());
        var marked = SceneDesign.All.Where(design => design.Name is "Loading" or "SocialWidget" || design is PopupDesign)
            .SelectMany(design => design.Build().SelectMany(root => root.GetAllBelow<UIElement>(includeInactive: true)).Select(element => element.ElementId));
        Assert.Equal(Constants(typeof(UIElements)).Except(s_listed).Order(), marked.Except(s_listed).Order());

        static IEnumerable<string> Constants(Type type) =>
            type.GetFields().Select(field => (string)field.GetRawConstantValue()!).Concat(type.GetNestedTypes().SelectMany(Constants));
    }

    [Fact]
    public void A_name_is_found_near_by_first_and_words_by_what_they_contain()
    {
        var deep = new UiNode("Target");
        var root = _world.ActiveScene.Add(new UiNode("Root")
        {
            new UiNode("First") { deep },
            new UiNode("Target") { new UiText { Text = "Shop button" } },
        });
        Assert.NotSame(deep, ObjectFinder.FindFromRoot("Target"));
        Assert.Equal(2, ObjectFinder.FindAllFrom(root, "Targ", TextMatchType.Contains).Count);
        Assert.Throws<NoSuchUiElementException>(() => ObjectFinder.FindAllFrom(root, "Root"));
        Assert.True(ObjectFinder.HasMatchingText(root, "Shop", TextMatchType.Contains));
        Assert.False(ObjectFinder.HasMatchingText(root, "Shop", TextMatchType.Equals));
        Assert.False(ObjectFinder.HasMatchingText(root, "Shop", TextMatchType.Contains, "button"));
        Assert.True(ObjectFinder.TryToFind<UiText>(out _));
        Assert.False(ObjectFinder.TryToFind<UiButton>(out _));
        Assert.Equal("No object with type: 'Korvane.Engine.UiButton' was found", Assert.Throws<NoSuchUiElementException>(ObjectFinder.Find<UiButton>).Message);
        Assert.Empty(ObjectFinder.GetAllUIElementsFromPopups(includeInactive: true));
    }

    [Theory]
    [InlineData(900, true, true)]
    [InlineData(-20, false, false)]
    public void An_element_shows_while_something_of_both_edges_does(float up, bool partly, bool fully)
    {
        _world.Use<Screen>().Size = new(1080, 1920);
        var camera = new Camera { Orthographic = true };
        var element = new UiNode("Element").Size(100, 100).Anchor(At.LowerLeft, 10, up);
        _world.ActiveScene.Add("View").Add(camera);
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Camera, Camera = camera }, element });
        _world.Frame(0.1f);
        _world.Frame(0.1f);
        Assert.Equal((partly, fully), (element.IsVisibleFrom(camera, fully: false), element.IsVisibleFrom(camera, fully: true)));
    }
}
