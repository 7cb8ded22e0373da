namespace Ashmere.Content.Tests.Screens;

using Ashmere.Content.Screens;
using Korvane.Sdk.Core;
using Korvane.Sdk.DebugMenu;

public sealed class DebugMenuTests
{
    private readonly World _world = new() { SceneSource = SceneDesign.Find };
    private readonly List<string> _errors = [], _heard = [];
    private readonly object _owner = new();
    private readonly DebugMenuPopup _menu;

    public DebugMenuTests()
    {
        _world.Log.Written += (text, _, kind) =>
        {
            if (kind >= LogKind.Error)
                _errors.Add(text);
        };
        AssetHolder.Resources = DesignerAssets.Make;
        _world.ActiveScene.Add("Menu").Add<DebugMenuLoader>();
        Frames(3);
        _menu = _world.Find<DebugMenuPopup>()!;
    }

    private enum Weather
    {
        Sun,
        Storm = 4,
    }

    [Fact]
    public void Commands_share_submenus_that_stand_where_the_first_of_them_would()
    {
        var manager = DebugMenuManager.Instance;
        manager.UnbindProvider(_menu);
        Offer(Entry(500, "B/Deep/Late"), Entry(120, "Between"), Entry(100, "B/Early"), Entry(120, "A/Same order"), Entry(300, "Bound last"));
        manager.BindProvider(this, new Offers([Entry(300, "Later still")]));
        manager.RefreshItems();
        Assert.Equal("B(Early Deep(Late)) Between A(Same order) Bound last Later still", Write(manager.Root));

        manager.UnbindProvider(_owner);
        manager.RefreshItems();
        Assert.Equal("Later still", Write(manager.Root));
    }

    [Fact]
    public void Three_fingers_open_it_once_and_lead_back_out()
    {
        Offer(Entry(1, "Weather/Rain"));
        Touch(3);
        Assert.True(_menu.IsOpen);
        Frames(5);
        Assert.True(_menu.IsOpen);
        Touch(0);
        Tap(">> Weather");
        Assert.True(_menu.BackButton.Active && !_menu.CloseButton.Active);
        Touch(3);
        Touch(0);
        Assert.True(_menu.IsOpen && _menu.CloseButton.Active);
        Touch(3);
        Assert.False(_menu.IsOpen);
        Assert.DoesNotContain(_menu.Owner.GetAllBelow<Canvas>(), canvas => canvas.Draws || canvas.TakesInput);
    }

    [Fact]
    public void A_command_gets_what_was_typed_and_chosen_and_one_that_can_not_be_shown_stops_no_other()
    {
        DebugMenuParameter[] parameters = [new("hours", typeof(int)), new("weather", typeof(Weather)), new("who", typeof(Uri))];
        var choices = new CustomContentProviderInfo(
            null, Method("Choices", typeof(Dictionary<object, string>), _ => new Dictionary<object, string> { [new Uri("about:home")] = "Somebody" }));
        Offer(
            Entry(1, "Odd", parameters: [new("place", typeof(Uri))]),
            Entry(2, "Too much", parameters: [.. Enumerable.Repeat(new DebugMenuParameter("one", typeof(int)), 5)]),
            Entry(3, "Forecast", parameters: parameters) with { ContentProviderInfo = choices, AutoCloseMenu = true },
            Entry(4, "Level", _ => 7) with { IsLabel = true });
        _menu.OpenMenu();
        Frames(2);
        Assert.Equal(
            ["Could not instantiate with type: System.Uri", "Too much in DebugMenuTests has unsupported singature!"],
            _errors.Select(error => error.Split('\n')[0].Split("Exception: ")[^1]));
        Assert.Contains(_menu.ContentRoot.GetAllBelow<UiText>(), text => text.Text == "Level: 7");

        var row = _menu.ContentRoot.GetBelow<DebugMenuInput>()!;
        var input = row.Owner.GetBelow<TextInput>()!;
        input.Text = "soon";
        row.ActionButton.Click();
        Assert.Empty(_heard);
        input.Text = "12";
        row.Owner.GetBelow<UiDropdown>()!.Value = 1;
        row.ActionButton.Click();
        Assert.Equal(["Forecast 12 Storm about:home"], _heard);
        Assert.False(_menu.IsOpen);
    }

    private static string Write(DebugMenuItem menu) => string.Join(' ', menu.MenuItems.Select(item => item.Title + (item.MenuItems.Count > 0 ? $"({Write(item)})" : "")));

    private static DebugMenuOperation Method(string name, Type? result, Func<object?[], object?> call, params DebugMenuParameter[] parameters) =>
        new(name, typeof(DebugMenuTests), true, parameters, result, (_, arguments) => call(arguments));

    /// <param name="answer">Without one the command only notes what it was given.</param>
    private DebugMenuEntry Entry(int order, string path, Func<object?[], object?>? answer = null, params DebugMenuParameter[] parameters)
    {
        return new(false, order, path, Method(path, answer == null ? null : typeof(object), answer ?? Note, parameters), null, false, null);

        object? Note(object?[] arguments)
        {
            _heard.Add($"{path} {string.Join(' ', arguments)}");
            return null;
        }
    }

    private void Offer(params List<DebugMenuEntry> entries) => DebugMenuManager.Instance.BindProvider(_owner, new Offers(entries));

    private void Tap(string words)
    {
        _menu.ContentRoot.GetAllBelow<UiText>().Find(text => text.Text == words)!.Owner.GetAbove<UiButton>()!.Click();
        Frames(1);
    }

    private void Touch(int fingers)
    {
        for (var i = 1; i <= 3; i++)
        {
            if (i <= fingers)
                _world.Use<InputService>().Press(i, new(i * 100, 100));
            else
                _world.Use<InputService>().Release(i, new(i * 100, 100));
        }

        Frames(2);
    }

    private void Frames(int count)
    {
        for (; count > 0; count--)
            _world.Frame(0.1f);
    }

    private sealed class Offers(List<DebugMenuEntry> entries) : IDebugMenuItemProvider
    {
        public List<DebugMenuEntry> GetEntries() => entries;
    }
}
