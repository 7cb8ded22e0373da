/*
 * Runs the ability menu with two items in a small scene and checks how their panels open, close
 * and disappear. The items are built by Item as field values, so their nodes exist when the
 * constructor hangs them into the menu. Tests act on an item or on the menu, call Run to let the
 * animations end, and then compare the final sizes, alphas and flags.
 */
namespace Ashmere.Client.Tests.Hud;

using Ashmere.Client.Services;
using Ashmere.Client.Tests.Map;
using Ashmere.Model;
using Ashmere.UX;

public sealed class AbilityMenuTests
{
    private readonly World _world = new();
    private readonly TestItem _bike = Item(), _flares = Item();
    private readonly AbilityMenuController _menu;

    public AbilityMenuTests()
    {
        Tunables.Set();
        GameFeatureManager.Instance.Init(new PlayerModel());
        _menu = new AbilityMenuController { Items = [_bike, _flares], RootCanvasGroup = new UiGroup(), ClickCatcher = new UiButton() };
        _menu.AbilityButtons = new UiNode("Buttons") { _bike.Owner, _flares.Owner };
        _world.ActiveScene.Add(new UiNode("Menu") { _menu.RootCanvasGroup, _menu.AbilityButtons, new UiNode("Catcher") { _menu.ClickCatcher }, _menu });
        Run();
    }

    [Fact]
    public void One_panel_at_a_time_is_open()
    {
        _bike.Activate();
        Run();
        // The button of an open item grows to 1.3 times its width of 88, which is 114.4.
        Assert.Equal((true, 1.3f * 88, true), (_bike.IsOpen, _bike.ScalingButton.Rect().Width, _menu.ClickCatcher.Owner.Active));
        _flares.Activate();
        Run();
        // Nobody closes the first item here; opening the second one does it.
        Assert.Equal((true, true, 0f), (_flares.IsOpen, _bike.IsClosed, _bike.FadingPanel.Alpha));
        Assert.Equal((1f, 0f), (_flares.OpenFace.Alpha, _bike.OpenFace.Alpha));
        // Activating an open item closes it again, and the click catcher goes with the last panel.
        _flares.Activate();
        Run();
        Assert.False(_menu.IsMenuOpen() || _menu.IsOpen() || _menu.ClickCatcher.Owner.Active);
    }

    [Fact]
    public void An_ability_that_is_gone_takes_its_panel_along()
    {
        _bike.Activate();
        Run();
        _bike.Has = false;
        Run();
        Assert.False(_bike.Owner.Active || _menu.IsMenuOpen());
        _bike.Has = true;
        Run();
        // The item comes back closed, although it was open when the ability went away.
        Assert.True(_bike.IsClosed);
    }

    [Fact]
    public void The_column_slides_in_from_the_left()
    {
        _menu.VisibilityProgress = 0.5f;
        Run();
        Assert.Equal(-50, _menu.AbilityButtons.Rect().AnchoredPosition.X);
    }

    private static TestItem Item()
    {
        var item = new TestItem { MenuButton = new UiButton(), FadingPanel = new UiGroup(), OpenFace = new UiGroup() };
        item.ScalingButton = new UiNode("Button") { item.MenuButton }.Size(88, 88);
        // The node need not be kept, as the item leads back to it through Owner.
        _ = new UiNode("Item") { item, item.ScalingButton, new UiNode("Panel") { item.FadingPanel } };
        return item;
    }

    private void Run()
    {
        // Twenty frames of 0.02 make 0.4 seconds, which has to outlast the animations.
        for (var i = 0; i < 20; i++)
            _world.Frame(0.02f);
    }

    private sealed class TestItem : AbilityMenuItem
    {
        public bool Has { get; set; } = true;

        public override bool IsVisible() => Has;
    }
}
