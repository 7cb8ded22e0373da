/*
 * Builds the popup that shows the player's collection under four tabs, as one scrolling page of
 * three card grids: owned, available and unavailable items. Two view models feed it:
 * CollectionTabsViewModel the badges on the tabs, and CollectionViewModel the cards, headings and
 * the scene for an empty tab. Design creates the tree, binds the headings once it stands and hands
 * controllers, scroll view and buttons to the popup. Preview then initializes the popup with the
 * preview game's data.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using Ashmere.StoryEngine;
using Ashmere.Test;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class CollectionPopupDesign : PopupDesign<CollectionPopup>
{
    /// <summary>
    /// Room kept free at the bottom of the scrolled cards; with the extra 60 in the padding, the
    /// last row can be scrolled 244 units clear of the lower edge.
    /// </summary>
    private const float Foot = 184;

    protected override CollectionPopup Design(UiNode canvas)
    {
        var popup = new CollectionPopup();
        // The order of these names sets the indices used below: 0 to 2 get the badges and 3 is the
        // tab for the lesson. The names also form text keys and test ids, such as
        // "CollectionPopup.HeroesTab", so renaming a tab changes both.
        var tabs = TabButtons(out var group, "WeaponsTab", "HeroesTab", "ItemsTab", "AllTab");
        foreach (var tab in group.Buttons)
            Localized(tab.Owner, $"CollectionPopup.{tab.Owner.Name}").TestId($"CollectionPopup.Action.{tab.Owner.Name}");
        // Has to come before the badges, since it creates the view model that they bind to.
        tabs.Add(ViewModel(out CollectionTabsViewModel upgrades).Out(out var tabController));
        // The same value gives the badge its content and decides whether it shows, so a tab with
        // nothing to report bears none.
        group.Buttons[0].Owner.AddChild(Badge(gain: true).BindValue(() => upgrades.Weapons).BindActive(() => upgrades.Weapons));
        group.Buttons[1].Owner.AddChild(Badge(gain: true).BindValue(() => upgrades.Heroes).BindActive(() => upgrades.Heroes));
        group.Buttons[2].Owner.AddChild(Badge(gain: true).BindValue(() => upgrades.Perks).BindActive(() => upgrades.Perks));
        var page = TabbedPage(
            Row(24,
                Localized(Text("", Lettering.Display with { Size = 84 }, Colors.Bone), "CollectionPopup.Title").Grow(),
                SmallButton("", ButtonKind.Second, Icons.Order).TestId(UIElements.CollectionPopup.Action.SortBy).Out(out UiButton sort).Out(out UiText sorting)),
            tabs,
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                Scroll(new UiNode("Cards")
                {
                    ViewModel(out CollectionViewModel vm).Out(out var controller),
                    new UiColumn { Padding = new Padding(PageMargin, 30, PageMargin, Foot + 60), Spacing = 30 },
                    Nothing(vm).BindActive(() => vm.Items.Count, negate: true),
                    // No wider than in one column.
                    new UiNode("Team")
                    {
                        Localized(Button("", ButtonKind.Second, Icons.Social), "TeamWeaponSelectionPopup.SelectTeamTitle").Size(1000, 112).Anchor(At.Left)
                            .BindClick("EditTeam").Named("EditTeam"),
                    }.Size(0, 112).BindActive(() => vm.ShowsTeam),
                    SectionHead().BindKey(() => vm.Tab, "CollectionPopup.{0}.Own").Out(out var own),
                    Grid().BindLongList(() => vm.Items, Openable, ItemCard.Placeholder()),
                    Localized(SectionHead(), "CollectionPopup.Available").Out(out var available),
                    Grid().BindLongList(() => vm.AvailableItems, ItemCard.Missing, ItemCard.Placeholder()),
                    Localized(SectionHead(), "CollectionPopup.Unavailable").Out(out var unavailable),
                    Grid().BindLongList(() => vm.UnavailableItems, ItemCard.Closed, ItemCard.Placeholder()),
                }).Fill().Out(out ScrollView scroll),
            });
        canvas.Add(page);
        // A heading shows as long as its list has entries, and bears their count. Find goes by the
        // name "Count" inside SectionHead, and a heading without such a child would fail here.
        own.BindActive(() => vm.Items.Count).Find("Count")!.BindValue(() => vm.Items.Count);
        available.BindActive(() => vm.AvailableItems.Count).Find("Count")!.BindValue(() => vm.AvailableItems.Count);
        unavailable.BindActive(() => vm.UnavailableItems.Count).Find("Count")!.BindValue(() => vm.UnavailableItems.Count);
        (popup.Controller, popup.TabController, popup.CardScroll, popup.SortingButton, popup.SortingButtonText, popup.TabButtons) = (
            controller, tabController, scroll, sort, sorting, group);
        // The lesson's target sits on "AllTab", the last of the four names above.
        popup.WayToCard = group.Buttons[3].Owner.Add(new CardLessonTarget());
        return popup;
    }

    protected override void Preview(CollectionPopup popup)
    {
        var game = PreviewGame.Current;
        popup.Initialize(game.Pipeline, game.Player, game.PlayerInfo);
    }

    /// <summary>
    /// Adds the test id here, so that the shared card template stays free of what belongs to this
    /// popup.
    /// </summary>
    private static UiNode Openable(ItemViewModel item) => ItemCard.Openable(item).TestId(UIElements.CollectionPopup.Action.CollectibleCard);

    /// <summary>
    /// The cell is as large as ItemCard.Placeholder, 232 by 324, so the grid doesn't shift when a
    /// loading card is replaced. Four columns take 4 × 232 + 3 × 24 = 1000 units, the width of the
    /// team button and of the empty scene.
    /// </summary>
    private static UiNode Grid() => new("Grid") { new UiGrid { CellSize = new(232, 324), Spacing = 24, RowSpacing = 38 } };

    /// <summary>Whoever lives in empty places.</summary>
    private static UiNode Nothing(CollectionViewModel vm) => new UiNode("Nothing")
    {
        new UiNode("Scene")
        {
            // Leaves out the lowest 124 of the scene's 640 units, which the plate with the text
            // fills; change both numbers together. The drawer gets the other 516.
            new UiNode("Drawer")
            {
                new UiImage { Sprite = new Sprite(CardArt.EmptyDrawer) { Source = new(0, 60 / 640f, 1, 576 / 640f) }, Corners = new Corners(90, 0), TakesInput = false }
            }.Fill(0, 0, 0, 124),
            new UiNode("Candlelight") { new UiShape { Color = Color.Clear, Corners = 30, Shadow = new Shadow(0, 170, Colors.Lantern.WithAlpha(0.5f)), TakesInput = false } }
                .Size(60, 60).Anchor(At.UpperLeft, At.Middle, 766, -96),
            new UiNode("Plate")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(0, 28), TakesInput = false },
                Text("", Lettering.Heading with { Size = 52 }, Colors.Bone, At.Middle).Fill().BindValue(() => vm.Nothing),
            }.Bottom(124),
        }.Size(1000, 640).Anchor(At.Middle),
    }.Size(0, 640);
}
