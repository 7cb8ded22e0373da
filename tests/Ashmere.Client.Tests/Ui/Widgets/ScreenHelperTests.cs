/*
 * Covers small screen helpers: touch distances, scaling to fit, screen coordinates, usage points,
 * fades and the lighting of a popup. The tests that need a layout hang their nodes under one
 * shared canvas with Show, which also runs a frame so that sizes and positions exist before they
 * are read. Frames passes time in steps of 0.02 seconds.
 */
namespace Ashmere.Client.Tests.Ui.Widgets;

using System.Numerics;
using Ashmere.UX;

public sealed class ScreenHelperTests
{
    private readonly World _world = new();
    private readonly UiNode _screen;

    public ScreenHelperTests()
    {
        _screen = new UiNode("Screen") { new Canvas() };
        _world.ActiveScene.Add(_screen);
    }

    [Fact]
    public void Distances_under_a_finger_are_the_same_on_every_screen()
    {
        // With no known density the results fit 96 dots per inch: 96 / 25.4 = 3.78 pixels to the
        // millimetre, and 11.34 is three of them. One millimetre for dragging still gives 5, so
        // that distance has a lower bound.
        _world.Use<Screen>().DotsPerInch = 0;
        Assert.Equal(11.34f, new UXConfig().GetPixelDragThreshold(), 2);
        Assert.Equal(5, new UXConfig { DragTresholdMm = 1 }.GetPixelDragThreshold());
        Assert.Equal(3.78f, new UXConfig().GetInertiaTresholdPx(), 2);
    }

    [Fact]
    public void Content_is_scaled_to_what_holds_it()
    {
        // The smaller ratio wins: 100 / 200 = 0.5 against 100 / 100 = 1. When the holder grows to
        // 400 it is 2 against 4, and the scale becomes 2 along Z as well.
        UiNode model = new UiNode("model").Size(200, 100), holder = new UiNode("holder") { model }.Size(100, 100);
        var fit = holder.Add(new ScaleToFit { ScaleTarget = model.Rect() });
        Show(holder);
        Assert.Equal(0.5f, model.Transform.LocalScale.X);
        holder.Rect().Size = new Vector2(400, 400);
        _world.Frame(0.02f);
        Assert.Equal(2, model.Transform.LocalScale.Z);
        // A width of zero allows no ratio, so the last scale must stay.
        model.Rect().Size = new Vector2(0, 100);
        fit.UpdateScale();
        Assert.Equal(2, model.Transform.LocalScale.X);
    }

    [Fact]
    public void Points_of_a_rectangle_are_found_on_the_screen()
    {
        var node = Show(new UiNode("node").Size(108, 192).Anchor(At.UpperRight));
        var canvas = _screen.Get<Canvas>()!;
        var seen = new CoordinateTransformations();
        // The node takes a tenth of a 1080 by 1920 screen in each direction and sits in the upper
        // right corner, so its middle is half of that tenth, 0.05, away from 1.
        Assert.Equal(new Vector2(0.95f, 0.95f), Round(seen.GetViewportPoint(node.Rect(), canvas, 0.5f, 0.5f)));
        Assert.Equal(new Vector2(108, 192), Round(new Vector2(seen.ScreenRect.Z, seen.ScreenRect.W)));
    }

    [Fact]
    public void Uses_that_are_left_look_available()
    {
        var points = new UsageIndicatorConfig { Configs = [.. Enumerable.Range(0, 3).Select(_ => new UsageIndicatorPoint { DeactivateElement = new SceneObject() })] };
        foreach (var left in (int[])[0, 2, 5])
        {
            points.SetActiveCount(left);
            // An element is active for each use that is gone: 3 with none left, 1 with two left,
            // and none when the count exceeds the points.
            Assert.Equal(Math.Max(0, 3 - left), points.Configs.Count(p => p.DeactivateElement.Active));
        }
    }

    [Fact]
    public void Fades_end_once_and_hide_what_is_gone()
    {
        var completed = 0;
        var fade = Show(new UiNode()).Add(new FadeController());
        fade.DoFadeIn(0.1f, () => completed++);
        // The fade starts from nothing at once, before a frame has passed.
        Assert.Equal(0, fade.CurrentAlpha);
        Frames(10);
        Assert.Equal((1f, 1), (fade.CurrentAlpha, completed));

        var shown = Show(new UiNode { new FadeInOnShow(), new FadeOutAndDisable() });
        Frames(20);
        // The test adds no UiGroup itself; the fade components have to see to it that there is
        // one.
        Assert.Equal(1, shown.Get<UiGroup>()!.Alpha);
        shown.Get<FadeOutAndDisable>()!.DoFadeOutAndDisable();
        Frames(20);
        Assert.False(shown.Active);
    }

    [Fact]
    public void A_popup_lights_the_world_in_its_own_way_while_it_is_open()
    {
        var light = _world.Use<WorldLight>();
        // A fog distance set by hand shows that closing restores what was there before opening.
        light.FogEnd = 300;
        var popup = new TestPopup();
        var node = _world.ActiveScene.Add(new SceneObject("popup"));
        node.Add(popup);
        node.Add(new RenderSettingsConfiguration { Settings = EnvironmentStateSettings.Read(light) with { SkyColor = Color.Black, Fog = false } });
        node.Active = true;
        popup.OnOpen();
        Assert.Equal((Color.Black, 0f), (light.Palette.AmbientUp, light.FogMost));
        popup.OnClose();
        Assert.Equal((0.6f, 1f, 300f), (light.Palette.AmbientUp.R, light.FogMost, light.FogEnd));
    }

    /// <summary>
    /// Rounds away float noise, since the vectors are compared exactly.
    /// </summary>
    private static Vector2 Round(Vector2 value) => new(MathF.Round(value.X, 3), MathF.Round(value.Y, 3));

    private T Show<T>(T node) where T : SceneObject
    {
        _screen.AddChild(node);
        Frames(1);
        return node;
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.Frame(0.02f);
    }

    private sealed class TestPopup : Korvane.Sdk.UX.Popup.PopupBase;
}
