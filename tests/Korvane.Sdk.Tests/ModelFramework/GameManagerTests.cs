/*
 * Exercises a GameManager built on the test game, with a fake platform that records calls and
 * serves the answers set by name. The constructor ends by loading without stored data, so the
 * tests start with a fresh player whose ref id is 1. They cover the support search index, lookup
 * of features and views, and the route of a support command. That route is read back from the
 * recorder's call list, so the order of calls matters as much as their text.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using System.Text;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

public sealed class GameManagerTests
{
    private readonly TestPlatform _platform = new();
    private readonly Dictionary<string, string> _parameters = new() { ["a"] = "1", ["b"] = "3", ["c"] = "4" };
    private readonly GameManager _game;

    public GameManagerTests()
    {
        _platform.Answers["CreateSessionContext.Identification"] = new IdentificationDescriptor();
        _game = new GameManager(
            TestGame.Serializer,
            [],
            [new SupportViewDefinition { Name = "Id", GetView = (_, primary) => [(byte)primary.RefId] }],
            new SupportSearchIndexDefinition { GetParameters = _ => _parameters },
            () => new TestPlayer(),
            _platform.Create<ICreateSessionContext>(),
            null);
        _game.LoadModel(null, null);
    }

    [Fact]
    public void The_search_index_holds_what_changed()
    {
        Assert.Equal("""{"a":"1","b":"3","c":"4"}""", Encoding.UTF8.GetString(_game.BuildSupportSearchIndex(null)!));
        // Against the previous index, "a" is unchanged and left out, "b" went from 2 to 3 and "c"
        // is new, so only the last two remain.
        Assert.Equal(
            """{"b":"3","c":"4"}""",
            Encoding.UTF8.GetString(_game.BuildSupportSearchIndex("""{"a":"1","b":"2"}"""u8.ToArray())!));
    }

    [Fact]
    public void Features_and_views_are_found_by_type_and_name()
    {
        var views = _game.GetFeature<ISupportViewsFeature>()!;
        Assert.Equal(["Id"], views.SupportViews);
        Assert.Equal([1], views.BuildSupportView("Id"));
        Assert.Null(_game.GetFeature<ISupportSearchIndex>());
    }

    [Fact]
    public void A_support_action_goes_to_the_inbox_or_is_reported_as_failed()
    {
        var support = _platform.Create<ISupportContext>();
        _platform.Answers["SupportContext.Name"] = typeof(GrantSupportCommand).FullName!;
        _platform.Answers["SupportContext.GetCommand"] = new GrantSupportCommand();
        _game.ExecuteSupportCommand(support);
        // Send keeps its arguments, to show that the command was forwarded as a payload; the other
        // calls are cut down to their method names.
        Assert.Equal(
            ["Received", "GetCommand", "Send(1, GrantSupportCommand)", "Consumed"],
            _platform.Calls.Select(call => call.Contains("Send") ? call.Split('.')[1] : call.Split('.', '(')[1]));

        // TestItem is a known type but no support command, so resolving must fail and the failure
        // must be the last call.
        _platform.Answers["SupportContext.Name"] = typeof(TestItem).FullName!;
        _game.ExecuteSupportCommand(support);
        Assert.Contains($"Could not resolve support command type {typeof(TestItem).FullName}", _platform.Calls[^1]);
        Assert.StartsWith("SupportService.Failed(", _platform.Calls[^1]);
    }
}
