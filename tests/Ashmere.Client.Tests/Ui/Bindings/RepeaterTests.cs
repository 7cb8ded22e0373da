/*
 * Checks the bindings that make scene nodes out of model values: MviRepeater, MviInstantiate and
 * InstantiateMviBoundTemplate. A test puts them under _screen.Root, opens the screen, changes the
 * Camp model and calls Update, after which the nodes and the collected errors are compared. A
 * repeater takes the node below it as its template and keeps it as child 0, so copies begin at
 * child 1. Several tests also read the model's Watcher counts to see that removed copies give up
 * their watches.
 */
namespace Ashmere.Client.Tests.Ui.Bindings;

using Ashmere.UX;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Mvi.Bindings;

public sealed class RepeaterTests
{
    private readonly BoundModel<Camp> _screen = new(new Camp());

    [Fact]
    public void Each_element_has_its_copy_of_the_template_for_as_long_as_it_is_there()
    {
        var list = AddList(new MviRepeater { FieldName = "Names", SendItemCreatedEvents = true });
        _screen.Open();
        Assert.Equal(["Row (repeater item template)", "Row (0)", "Row (1)", "Row (2)"], list.Transform.Children.Select(c => c.Owner.Name));
        // The template stays in the list as an inactive first child, which is why Shown skips one.
        Assert.False(list.Transform.Children[0].Owner.Active);
        Assert.Equal(["Ada", "Bo", "Cy"], Shown(list));
        var first = list.Transform.Children[1].Owner;

        // The list object stays the same here, so the change has to be found in its contents.
        _screen.Model.Names[1] = "Bea";
        _screen.Update();
        Assert.Equal(["Ada", "Bea", "Cy"], Shown(list));
        _screen.Model.Names = ["Dan"];
        _screen.Update();
        Assert.Equal(["Dan"], Shown(list));
        // A new list takes over the rows that exist: row 0 is the same node with another text.
        Assert.Same(first, list.Transform.Children[1].Owner);

        // The list that shows now is the one whose contents count.
        _screen.Model.Names.Add("Eve");
        _screen.Update();
        Assert.Equal(["Dan", "Eve"], Shown(list));
        // Null in place of the list leaves the last rows standing, unlike a change of the list's
        // owner in Nobody_shows_the_list_of_another.
        _screen.Model.Names = null!;
        _screen.Update();
        Assert.Equal(["Dan", "Eve"], Shown(list));
        // The event tells of new copies only. "Dan" took over row 0 and is missing, while "Eve"
        // needed a new row 1 after the old one had gone.
        Assert.Equal(["0 Ada", "1 Bo", "2 Cy", "1 Eve"], _screen.Model.Created);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void Long_lists_grow_over_frames_and_a_new_list_goes_on_from_there()
    {
        _screen.Model.Names = ["a", "b", "c", "d", "e"];
        var list = AddList(new MviRepeater { FieldName = "Names", AsyncInstantiate = true, NewInstancesPerFrame = 2 });
        _screen.Open();
        // Two batches of two are there once the screen is open, so the fifth name is still
        // missing.
        Assert.Equal(4, Shown(list).Count());
        _screen.Model.Names = ["u", "v", "w", "x", "y", "z", "!"];
        _screen.Update();
        // The four existing rows take the new values at once and one batch adds two, which makes
        // six of seven.
        Assert.Equal(["u", "v", "w", "x", "y", "z"], Shown(list));
        _screen.Update();
        Assert.Equal(["u", "v", "w", "x", "y", "z", "!"], Shown(list));
    }

    [Fact]
    public void Lists_stand_in_lists_and_leave_no_watch_behind()
    {
        // With no FieldName the inner repeater binds to the element of its row, here a list of
        // strings, and the label in turn to one string.
        var inner = new UiNode("Team") { new MviRepeater(), Label("") };
        _screen.Root.Add(new UiNode("List") { new MviRepeater { FieldName = "Teams" }, inner });
        _screen.Open();
        Assert.Equal(["a", "b", "c"], Texts());
        // Teams itself keeps its two elements; only the inner list of the second one grows.
        _screen.Model.Teams[1].Add("d");
        _screen.Update();
        Assert.Equal(["a", "b", "c", "d"], Texts());
        _screen.Root.Destroy();
        Assert.Equal((0, 0), (_screen.Model.Watcher.WatchCount, _screen.Model.Watcher.CheckCallbackCount));
        Assert.Empty(_screen.Errors);

        IEnumerable<string> Texts() => _screen.Root.GetAllBelow<UiText>().Select(t => t.Text);
    }

    [Fact]
    public void Copies_that_go_take_their_watches_along_also_those_of_closed_parts()
    {
        var list = AddList(new MviRepeater { FieldName = "Names" });
        var closed = Label("Length");
        // The label is closed and added to the template before Open, so the copies carry a binding
        // that has not been active.
        closed.Active = false;
        list.Transform.Children[0].Owner.AddChild(closed);
        _screen.Root.Add(new UiNode("Place") { new MviInstantiate { FieldName = "Tent" } });
        _screen.Model.Tent = new UiNode("Tent") { new UiNode("Flap") { new MviValue { FieldName = "Fires" } } };
        _screen.Model.Tent.Transform.Children[0].Owner.Active = false;
        _screen.Open();
        // Taken as a base after opening, so that the test depends on differences and not on the
        // total.
        var watched = _screen.Model.Watcher.WatcherCallbackCount;
        _screen.Model.Names = ["Dan"];
        _screen.Update();
        // Three names become one, so two copies go and the count falls by one for each. The tent's
        // closed flap accounts for the third below.
        Assert.Equal(watched - 2, _screen.Model.Watcher.WatcherCallbackCount);
        _screen.Model.Tent = null;
        _screen.Update();
        Assert.Equal(watched - 3, _screen.Model.Watcher.WatcherCallbackCount);
    }

    [Fact]
    public void Nobody_shows_the_list_of_another()
    {
        _screen.Model.Neighbour = new Camp();
        var list = AddList(new MviRepeater { FieldName = "Names" });
        // AddList has put the list under the root; adding it here places it under the nested
        // object, so "Names" is read from the neighbour.
        _screen.Root.Add(new UiNode("Next door") { new MviNestedObject { FieldName = "Neighbour" }, list });
        _screen.Open();
        Assert.Equal(["Ada", "Bo", "Cy"], Shown(list));
        // The rows belonged to the former neighbour. Since the owner has changed, null must clear
        // them instead of leaving them.
        _screen.Model.Neighbour = new Camp { Names = null! };
        _screen.Update();
        Assert.Empty(Shown(list));
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void What_is_no_list_is_an_error_and_too_many_changes_are_too()
    {
        AddList(new MviRepeater { FieldName = "Fires" });
        var endless = AddList(new MviRepeater { FieldName = "Names" });
        _screen.Model.Names = [.. Enumerable.Range(0, 1200).Select(i => $"{i}")];
        _screen.Open();
        // The list bound to Fires is added first, and its error is expected first.
        Assert.Contains("Item bound to MviRepeater must be IEnumerable (it is Int32)", _screen.Errors[0]);
        Assert.Contains("fail", _screen.Errors[1]);
        // The template and 1001 copies: the repeater gives up before it reaches the 1200 names.
        Assert.Equal(1002, endless.Transform.ChildCount);
    }

    [Fact]
    public void A_template_from_the_view_model_shows_what_its_holder_shows()
    {
        _screen.Model.Tent = Label("Fires");
        // The override is a mask, not a layer number: 0b110 has bits 1 and 2 set and yields layer
        // 2, the highest one.
        _screen.Root.Add(new UiNode("Place") { new MviInstantiate { FieldName = "Tent", NameOverride = "Home", ChildLayerOverride = 0b110 } });
        _screen.Root.Add(new UiNode("Renewed") { new MviInstantiate { FieldName = "Tent", AlwaysInstantiateOnBind = true } });
        _screen.Open();
        SceneObject place = _screen.Root.Find("Place")!, tent = place.Transform.Children[0].Owner;
        var renewed = _screen.Root.Find("Renewed")!.Transform.Children[0].Owner;
        Assert.Equal(("Home", 2, "3"), (tent.Name, tent.Layer, tent.Get<UiText>()!.Text));
        _screen.Open();
        // A second Open binds again. The plain copy survives it, while AlwaysInstantiateOnBind
        // throws its copy away for a new one.
        Assert.Equal((false, true), (tent.Destroyed, renewed.Destroyed));
        _screen.Model.Tent = null;
        _screen.Update();
        Assert.Equal(0, place.Transform.ChildCount);
        // The highest set bit gives the layer, so 0b100110 becomes 5. A mask that is empty or has
        // only the sign bit gives -1.
        Assert.Equal([-1, -1, 0, 5], new[] { 0, int.MinValue, 1, 0b100110 }.Select(MviInstantiate.LayermaskToLayer));
    }

    [Fact]
    public void A_bound_template_is_made_once_and_hides_without_a_value()
    {
        _screen.Root.Add(new UiNode("Place") { new InstantiateMviBoundTemplate { FieldName = "Leader", Template = Label("Fires") } });
        _screen.Open();
        var place = _screen.Root.Find("Place")!;
        Assert.Equal(0, place.Transform.ChildCount);
        _screen.Model.Leader = "Ada";
        _screen.Update();
        var made = place.Transform.Children[0].Owner;
        // Leader decides only whether the copy exists; the copy itself is bound to the view model,
        // so it shows Fires.
        Assert.Equal("3", made.Get<UiText>()!.Text);
        _screen.Model.Leader = null;
        _screen.Update();
        // Losing the value hides the copy but keeps it, where MviInstantiate removes its own.
        Assert.Equal((1, false), (place.Transform.ChildCount, made.Active));
    }

    /// <summary>
    /// An empty member name binds to the element itself, as rows of plain strings need.
    /// </summary>
    private static UiNode Label(string member) => new("Row") { new UiText(), new MviValue { FieldName = member } };

    /// <summary>
    /// Relies on the template being child 0 and on a UiText directly on the node of each copy.
    /// </summary>
    private static IEnumerable<string> Shown(UiNode list) => list.Transform.Children.Skip(1).Select(c => c.Owner.Get<UiText>()!.Text);

    private UiNode AddList(MviRepeater repeater)
    {
        var list = new UiNode("List") { repeater, Label("") };
        _screen.Root.Add(list);
        return list;
    }

    private sealed class Camp : ViewModelBase
    {
        public List<string> Names { get; set; } = ["Ada", "Bo", "Cy"];
        public List<List<string>> Teams { get; } = [["a", "b"], ["c"]];
        public int Fires => 3;
        public string? Leader { get; set; }
        public Camp? Neighbour { get; set; }
        public SceneObject? Tent { get; set; }
        public List<string> Created { get; } = [];

        /// <summary>
        /// Keeps a record of created rows as "index data", such as "1 Eve", and ignores other
        /// actions.
        /// </summary>
        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            if (action == MviEventConstants.RepeaterItemCreated && item is RepeaterItemCreatedEventArgs made)
                Created.Add($"{made.Index} {made.Data}");
        }
    }
}
