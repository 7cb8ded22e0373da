namespace Korvane.Sdk.Client.Tests;

using Korvane.Engine;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.UX.Mvi;

public sealed class BindingTests
{
    private readonly World _world = new();
    private readonly Model _model = new();
    private readonly SceneObject _root;
    private readonly MviController _controller;

    public BindingTests()
    {
        _root = _world.ActiveScene.Add("screen");
        _controller = _root.Add<MviController>();
    }

    [Fact]
    public void A_binding_shows_its_member_and_hears_of_changes_only()
    {
        Probe name = Add(new Probe { FieldName = "Name" }), deep = Add(new Probe { FieldName = "Inner.Count" });
        _controller.Bind(_model).WithForcedUpdates();
        Assert.Equal(["Maren"], name.Shown);
        Assert.Equal([3], deep.Shown);

        _model.Name = "Osric";
        _world.Frame(2);
        Assert.Single(name.Shown);
        _model.MarkDirty();
        _world.Frame(0.1f);
        _model.MarkDirty();
        _world.Frame(0.1f);
        Assert.Equal(["Maren", "Osric"], name.Shown);
        Assert.Single(deep.Shown);
    }

    [Fact]
    public void By_itself_a_screen_looks_for_changes_once_a_second()
    {
        var name = Add(new Probe { FieldName = "Name" });
        _controller.Bind(_model);
        _world.Frame(0.1f);
        _model.Name = "Osric";
        for (var i = 0; i < 8; i++)
            _world.Frame(0.1f);
        Assert.Single(name.Shown);
        for (var i = 0; i < 3; i++)
            _world.Frame(0.1f);
        Assert.Equal(["Maren", "Osric"], name.Shown);
    }

    [Fact]
    public void A_screen_that_opens_again_hears_of_each_command_once()
    {
        var heard = 0;
        using var session = new OnlineSession().Begin();
        MviController.CommandExecuteFilter = _ =>
        {
            heard++;
            return true;
        };
        for (var i = 0; i < 3; i++)
            _controller.Bind(_model).WithUpdatesAfterCommands(session.Pipeline).WithUpdatesAfterSharedMessages(session.Pipeline);
        session.Write("a");
        Assert.Equal(1, heard);
        _root.Destroy();
        session.Write("b");
        Assert.Equal(1, heard);
        MviController.CommandExecuteFilter = null;
    }

    [Fact]
    public void Bindings_below_a_binding_belong_to_it_unless_it_preserves_the_context()
    {
        Add(new Probe { FieldName = "Name" });
        SceneObject owner = _root.AddChild(new SceneObject("owner")), open = _root.AddChild(new SceneObject("open"));
        owner.Add(new Probe { FieldName = "Inner" });
        open.Add(new Probe { FieldName = "Inner.Count", PreserveBindingContext = true });
        var hidden = owner.AddChild(new SceneObject("below")).Add(new Probe { FieldName = "Name" });
        var reached = open.AddChild(new SceneObject("below")).Add(new Probe { FieldName = "Name" });
        var marked = _root.AddChild(new SceneObject("marked"));
        marked.Add<MviDoNotBindMarker>();
        var skipped = marked.Add(new Probe { FieldName = "Name" });

        _controller.Bind(_model);
        Assert.Same(_model, reached.BindingContext);
        Assert.Empty(hidden.Shown);
        Assert.Empty(skipped.Shown);
        Assert.NotNull(skipped.ViewModel);
    }

    [Fact]
    public void A_query_answers_in_place_of_the_value_until_it_fails()
    {
        Probe asked = Add(new Probe { FieldName = "Name", Query = "Upper" }), broken = Add(new Probe { Query = "Broken" });
        _controller.Bind(_model).WithForcedUpdates();
        Assert.Equal(["MAREN"], asked.Shown);
        for (var i = 0; i < 3; i++)
        {
            _model.MarkDirty();
            _world.Frame(0.1f);
        }

        Assert.Equal(1, _model.Failures);
        Assert.Empty(broken.Shown);
    }

    [Fact]
    public void What_ends_while_others_are_told_is_asked_nothing_more()
    {
        Probe destroyed = Add(new Probe { Query = "Count" }), released = Add(new Probe { Query = "Count" });
        _controller.Bind(_model).WithForcedUpdates();
        _model.CheckInternal();
        _model.Watcher.Watch(_model.Items[0], "Amount", new Listener
        {
            Heard = _ =>
            {
                destroyed.Owner.Destroy();
                released.Uninitialize();
            },
        });
        _model.Items[0].Amount = 2;
        _model.Numbers.Add(3);
        _model.CheckInternal();
        Assert.Equal([2], destroyed.Shown);
        Assert.Equal([2], released.Shown);
    }

    [Fact]
    public void Paths_read_write_and_tell_the_others_that_show_the_value()
    {
        var name = Add(new Probe { FieldName = "Name" });
        _controller.Bind(_model);
        _model.Subscribe("Items[1].Name", name);
        Assert.Equal("b", _model.GetValue("Items[1].Name"));
        Assert.Equal("Items[1].Name", new FieldPath("Items.1.Name").ToString());
        _model.ChangeValue("Items[1].Name", "c");
        Assert.Equal("c", _model.Items[1].Name);
        Assert.Equal("c", name.Shown[^1]);
        _model.SetValue("Numbers[1]", 7);
        Assert.Equal([1, 7], _model.Numbers);
        Assert.ThrowsAny<Exception>(() => _model.GetValue("Nobody"));
    }

    [Fact]
    public void Contents_are_watched_apart_and_a_quiet_check_allocates_nothing()
    {
        var listener = new Listener();
        _model.Watcher.WatchContents(_model.Items, listener);
        for (var i = 0; i < 100; i++)
        {
            _model.Watcher.Watch(_model.Items[0], "Name", listener);
            _model.Watcher.Watch(new Row { Amount = i }, "Amount", listener);
        }

        _model.CheckInternal();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            _model.CheckInternal();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(0, listener.Told);
        _model.Items.RemoveAt(1);
        _model.CheckInternal();
        _model.CheckInternal();
        Assert.Equal(1, listener.Told);
    }

    [Fact]
    public void A_change_made_while_another_is_told_is_told_too()
    {
        var row = new Row { Amount = 1 };
        var told = new List<object?>();
        _model.Watcher.Watch(row, "Amount", new Listener
        {
            Heard = value =>
            {
                told.Add(value);
                row.Amount = 3;
            },
        });
        row.Amount = 2;
        for (var i = 0; i < 3; i++)
            _model.CheckInternal();
        Assert.Equal([2, 3], told);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_changes_while_others_are_told_shows_in_the_next_frame(bool forced)
    {
        var name = Add(new Probe { FieldName = "Name" });
        _controller.Bind(_model).WithForcedUpdates();
        _model.Watcher.Watch(_model.Items[0], "Amount", new Listener
        {
            Heard = _ =>
            {
                _model.Name = "Osric";
                if (forced)
                    _controller.ForceUpdate();
                else
                    _model.MarkDirty();
            },
        });
        _model.Items[0].Amount = 2;
        _model.MarkDirty();
        _world.Frame(0.1f);
        Assert.Single(name.Shown);
        _world.Frame(0.1f);
        Assert.Equal(["Maren", "Osric"], name.Shown);
    }

    [Fact]
    public void Equal_records_are_watched_apart_and_let_go()
    {
        Note first = new() { Text = "same" }, second = new() { Text = "same" };
        Listener one = new(), other = new();
        _model.Watcher.Watch(first, "Text", one);
        _model.Watcher.Watch(second, "Text", other);
        second.Text = "changed";
        _model.CheckInternal();
        Assert.Equal((0, 1), (one.Told, other.Told));
        _model.Watcher.Unwatch(first, "Text", one);
        _model.Watcher.Unwatch(second, "Text", other);
        Assert.Equal(0, _model.Watcher.WatchCount);
    }

    [Fact]
    public void A_screen_that_shows_another_model_forgets_the_first()
    {
        Probe name = Add(new Probe { FieldName = "Name" }), asked = Add(new Probe { Query = "Upper" });
        _controller.Bind(_model);
        _controller.Bind(new Model { Name = "Osric" });
        Assert.Equal((0, 0), (_model.Watcher.WatchCount, _model.Watcher.CheckCallbackCount));
        _model.Name = "Imre";
        _model.CheckInternal();
        Assert.Equal(["Maren", "Osric"], name.Shown);
        Assert.NotSame(_model, asked.ViewModel);
    }

    private Probe Add(Probe probe) => _root.AddChild(new SceneObject("node")).Add(probe);

    private sealed class Probe : MviBindingBase
    {
        public List<object?> Shown { get; } = [];

        public override void Changed(object? oldValue, object? newValue) => Shown.Add(newValue);
    }

    private sealed class Listener : IValueChangeHandler
    {
        public int Told { get; private set; }
        public Action<object?>? Heard { get; init; }
        public bool IsDestroyed => false;

        public void ChangeValue(object? oldValue, object? newValue)
        {
            Told++;
            Heard?.Invoke(newValue);
        }
    }

    private sealed class Model : ViewModelBase
    {
        public string Name { get; set; } = "Maren";
        public Inside Inner { get; } = new();
        public List<Row> Items { get; } = [new() { Name = "a" }, new() { Name = "b" }];
        public List<int> Numbers { get; } = [1, 2];
        public int Failures { get; private set; }

        public override object? Query(string queryName, object? item, MviBindingBase? sender)
        {
            if (queryName == "Upper")
                return ((string)item!).ToUpperInvariant();
            if (queryName == "Count")
                return Numbers.Count;
            Failures++;
            throw new InvalidOperationException(queryName);
        }
    }

    private sealed record Note
    {
        public string Text { get; set; } = "";
    }

    private sealed class Inside
    {
        public int Count { get; } = 3;
    }

    private sealed class Row
    {
        public string Name { get; set; } = "";
        public int Amount { get; set; }
    }
}
