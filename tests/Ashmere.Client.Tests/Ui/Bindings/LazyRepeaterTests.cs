/*
 * Drives MviLazyRepeater inside a real scroll view and checks which cells hold a loaded item at a
 * given frame. Open builds the screen from a placeholder template "Quick" and a content template
 * "Page", then fills _view and _list, so it has to run before Cells or Shown. The tests then
 * advance frames with _screen.Update, or change the scroll position or the model, and read the
 * scene back. Items that are put away stay in the tree, so an item counts as shown only while the
 * Alpha of its UiGroup is above 0.
 */
namespace Ashmere.Client.Tests.Ui.Bindings;

using Ashmere.UX;
using Ashmere.UX.MVI;
using Korvane.Sdk.UX.Mvi;

public sealed class LazyRepeaterTests
{
    /// <summary>
    /// The view is InSight * 100 high and a cell is 100 high, so exactly five cells fit.
    /// </summary>
    private const int InSight = 5;
    private readonly BoundModel<Book> _screen = new(new Book());
    private ScrollView _view = null!;
    private UiNode _list = null!;

    [Fact]
    public void Only_what_is_in_sight_is_loaded_and_items_are_used_again()
    {
        Open(MviLazyRepeater.LoadMode.Sequential);
        Assert.Equal(100, Cells().Count());
        _screen.Update(frames: 2);
        // Two frames have turned two of the five placeholders into pages; the other three still
        // wait.
        Assert.Equal((3, 2), (Shown("Quick").Count(), Shown("Page").Count()));
        _screen.Update(frames: 10);
        Assert.Equal(["0", "1", "2", "3", "4"], Shown("Page"));
        Assert.Empty(Shown("Quick"));

        // Position 0 is the lower end of the list, hence elements 95 to 99.
        _view.VerticalPosition = 0;
        _screen.Update(frames: 20);
        Assert.Equal(["95", "96", "97", "98", "99"], Shown("Page"));
        // Hidden items count here too, so at most 15 for 100 elements shows that items are reused.
        Assert.InRange(_list.GetAllBelow<MviLazyRepeaterItem>().Count, InSight, 3 * InSight);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void The_edge_that_the_list_scrolls_to_is_loaded_first()
    {
        Open(MviLazyRepeater.LoadMode.OneForOne);
        _screen.Update(frames: 12);
        // Three cells further down.
        _view.Content!.AnchoredPosition += new System.Numerics.Vector2(0, 300);
        _screen.Update(frames: 2);
        // The shift brings cells 3 to 7 into sight, and 5, 6 and 7 are new. Two frames are too few
        // for three pages, so the order shows: 7 at the edge comes before 5.
        Assert.Contains("7", Shown("Page"));
        Assert.DoesNotContain("5", Shown("Page"));
    }

    [Fact]
    public void A_shorter_list_puts_cells_away_and_a_longer_one_takes_them_back()
    {
        Open(MviLazyRepeater.LoadMode.Immediate);
        _screen.Update(frames: 2);
        Assert.Equal(["0", "1", "2", "3", "4"], Shown("Page"));
        Assert.Null(_list.Find("Quick"));

        _screen.Model.Pages = [7, 8];
        _screen.Update(frames: 3);
        Assert.Equal(["7", "8"], Shown("Page"));
        // The 98 cells without an element are switched off, not destroyed, and the 50 elements
        // that follow take them from this stock.
        Assert.Equal((100, 2), (Cells().Count(), Cells().Count(c => c.Active)));
        _screen.Model.Pages = [.. Enumerable.Range(20, 50)];
        _screen.Update(frames: 3);
        Assert.Equal(["20", "21", "22", "23", "24"], Shown("Page"));
        Assert.Equal(100, Cells().Count());
    }

    [Fact]
    public void A_longer_list_in_content_of_the_same_height_leaves_no_item_behind()
    {
        _screen.Model.Pages = [0, 1];
        // The fixed height of 1000 keeps the content's size the same when a third row makes the
        // list grow, so the size of the content gives no hint of the change.
        Open(MviLazyRepeater.LoadMode.Sequential, contentHeight: 1000);
        _screen.Update(frames: 10);
        _screen.Model.Pages = [0, 1, 2];
        _screen.Update(frames: 10);
        var pages = _list.GetAllBelow<MviLazyRepeaterItem>().Where(i => i.Owner.Name == "Page" && i.Get<UiGroup>()!.Alpha > 0).Select(i => i.Transform.Position.Y);
        Assert.Equal(Cells().Select(c => c.Transform.Position.Y), pages.OrderDescending(), (place, page) => MathF.Abs(place - page) < 0.001f);
    }

    private void Open(MviLazyRepeater.LoadMode mode, float? contentHeight = null)
    {
        var quick = new UiNode("Quick") { new UiText(), new MviLazyRepeaterItem() };
        var page = new UiNode("Page") { new UiText(), new MviValue(), new MviLazyRepeaterItem { BlocksRaycastsWhenVisible = true } };
        _list = new UiNode("List")
        {
            new UiGrid { CellSize = new(400, 100) },
            new SizeFitter { Height = true },
            new MviLazyRepeater
            {
                FieldName = "Pages",
                Mode = mode,
                PlaceholderTemplate = quick.Size(400, 100).Get<MviLazyRepeaterItem>(),
                ContentTemplate = page.Size(400, 100).Get<MviLazyRepeaterItem>(),
            },
        }.Top(0);
        // Without a height the list is itself the scrolled content and grows with its rows.
        var content = contentHeight is { } height ? new UiNode("Content") { _list }.Top(height) : _list;
        _screen.Root.Add(new UiNode("View") { new ScrollView { Content = content.Rect() }.Out(out _view), content }.Size(400, InSight * 100));
        _screen.Open();
    }

    /// <summary>
    /// Inactive cells are included; callers filter on Active where it matters.
    /// </summary>
    private IEnumerable<SceneObject> Cells() => _list.Transform.Children.Select(c => c.Owner).Where(c => c.Name.StartsWith("Cell ", StringComparison.Ordinal));

    /// <summary>From top to bottom.</summary>
    private IEnumerable<string> Shown(string kind) => _list.GetAllBelow<MviLazyRepeaterItem>()
        .Where(i => i.Owner.Name == kind && i.Get<UiGroup>()!.Alpha > 0)
        .OrderByDescending(i => i.Transform.Position.Y)
        .Select(i => i.Get<UiText>()!.Text);

    private sealed class Book : ViewModelBase
    {
        public List<int> Pages { get; set; } = [.. Enumerable.Range(0, 100)];
    }
}
