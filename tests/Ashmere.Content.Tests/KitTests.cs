namespace Ashmere.Content.Tests;

public sealed class KitTests
{
    private readonly World _world = new();

    [Fact]
    public void Copies_of_a_card_show_their_own_values()
    {
        var canvas = _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas() });
        var template = Kit.Card();
        CardFace one = _world.Copy(template, canvas.Transform).Get<CardFace>()!, other = _world.Copy(template, canvas.Transform).Get<CardFace>()!;
        (one.Title, one.Rarity, one.CanUpgrade) = ("Maren", 3, true);
        (other.Title, other.Rarity) = ("Osric", 0);
        _world.Frame(0.1f);

        Assert.Equal(("Maren", "Osric"), (one.NameLabel!.Text, other.NameLabel!.Text));
        Assert.Equal((true, false), (one.UpgradeMark!.Active, other.UpgradeMark!.Active));
        Assert.Equal((4, 1), (Pips(one), Pips(other)));

        static int Pips(CardFace card) => card.Pips!.Transform.Children.Count(p => p.Owner.Active);
    }

    [Theory]
    [InlineData(0.9f, true, "Goal")]
    [InlineData(0.9f, false, "Goal")]
    [InlineData(1, true, "Full")]
    [InlineData(1, false, "Enough")]
    public void A_bar_of_cards_bears_one_text(float progress, bool tellsUpgrade, string expected)
    {
        var card = _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas() }).AddChild(Kit.Card());
        _world.Frame(0.1f);
        var face = card.Get<CardFace>()!;
        (face.Progress, face.TellsUpgrade) = (progress, tellsUpgrade);
        Assert.Equal([expected], new[] { "Goal", "Enough", "Full" }.Where(name => card.Find(name)!.Active));
    }

    /// <summary>Beside a docked page the tabs get narrower, and lie below the title where they would cover it.</summary>
    [Fact]
    public void A_tabbed_page_spreads_over_a_wide_window_and_folds_up_again()
    {
        UiNode tabs = new("Tabs"), sheet = new("Sheet");
        var docked = _world.ActiveScene.Add(new UiNode("Docked") { new Canvas(), new UiNode { new Standing { Docked = true, Whole = true } }.Fill() });
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), Kit.TabbedPage(new UiNode("Title"), tabs, sheet) });
        foreach ((var width, var isDocked, var sheetWidth, var sheetHeight, var tabsWidth) in new[]
        {
            (1080, false, 1080f, 1512f, 1000f), (3840, false, 3840f, 1608f, 1240f), (3840, true, 2696f, 1608f, 1240f),
            (3072, true, 1928f, 1608f, 1024f), (2560, true, 1416f, 1512f, 1336f), (2560, false, 2560f, 1608f, 1240f), (1080, false, 1080f, 1512f, 1000f),
        })
        {
            docked.Active = isDocked;
            _world.Use<Screen>().Size = new(width, 1920);
            Run();
            Run();
            Assert.Equal((new(sheetWidth, sheetHeight), tabsWidth), (sheet.Rect().Size, tabs.Rect().Width));
        }

        // Without tabs, nothing has to lie below the title.
        (docked.Active, tabs.Active) = (true, false);
        _world.Use<Screen>().Size = new(2560, 1920);
        Run();
        Run();
        Assert.Equal(1608, sheet.Rect().Height);
    }

    [Fact]
    public void A_bar_that_changed_while_it_was_hidden_shows_its_new_share()
    {
        var node = Kit.Bar(0.2f);
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), node });
        Run();
        node.Active = false;
        var bar = node.Get<Bar>()!;
        bar.Share = 0.7f;
        node.Active = true;
        Run();
        Assert.Equal(0.7f, bar.Fill!.AnchorMax.X);
    }

    [Fact]
    public void A_switch_moves_though_its_listeners_were_taken_off()
    {
        var node = Kit.Toggle(true);
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), node });
        var toggle = node.Get<UiToggle>()!;
        toggle.Changed.Clear();
        var on = node.Get<ToggleLook>()!.Knob!.AnchoredPosition.X;
        toggle.IsOn = false;
        Run();
        Assert.True(node.Get<ToggleLook>()!.Knob!.AnchoredPosition.X < on - 40);
    }

    [Fact]
    public void A_pressed_button_sinks_with_its_text_and_comes_up_again()
    {
        var button = Kit.Button("Go");
        _world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), button });
        _world.Frame(0.1f);
        var face = button.Get<UiShape>()!;
        var row = button.Get<UiRow>()!;
        var rest = row.Padding;
        var look = button.Get<PressLook>()!;

        look.Show(ControlState.Pressed, atOnce: false);
        Run();
        Assert.Equal((6f, rest.Top + 6), (face.Sink, row.Padding.Top));
        look.Show(ControlState.Normal, atOnce: false);
        Run();
        Assert.Equal((0f, rest), (face.Sink, row.Padding));
    }

    [Fact]
    public void The_world_has_its_colours_back_when_what_took_them_is_gone()
    {
        var pause = _world.ActiveScene.Add(new UiNode("Pause") { new Colourless() });
        Run();
        Assert.Equal(1, _world.Use<WorldLight>().Greyness);
        pause.Active = false;
        Run();
        Assert.Equal(0, _world.Use<WorldLight>().Greyness);
    }

    private void Run()
    {
        for (var i = 0; i < 10; i++)
            _world.Frame(0.05f);
    }
}
