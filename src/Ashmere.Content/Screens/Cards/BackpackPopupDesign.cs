/*
 * Builds the popup for the player's consumables: a sheet with a title row, the details of the
 * selected thing and a scrolling grid of tiles. Design lays out the tree and binds it to one
 * BackpackViewModel, with Thing as the template for its Items and Details as the one for its
 * SelectedItem. The link between grid and details runs through the view model: a tile sends
 * "Select", and the details follow SelectedItem. Preview fills the popup from the preview game.
 */
namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class BackpackPopupDesign : PopupDesign<BackpackPopup>
{
    /// <summary>
    /// Width of a grid cell; four of them with three gaps of 21 take 4 × 232 + 3 × 21 = 991 units,
    /// so a wider tile or gap can cost a column.
    /// </summary>
    private const float Tile = 232;

    protected override BackpackPopup Design(UiNode canvas)
    {
        var popup = new BackpackPopup { SortOnTopDepth = true };
        canvas.Add(Shelf(Sheet(24, new UiNode("Backpack")
        {
            ViewModel(out BackpackViewModel vm).Out(out var controller),
            new UiColumn { Spacing = 24 },
            Row(16, Localized(Text("", Lettering.Title), "ButtonTray.Inventory").Grow(), IconButton(Icons.Close).Does(popup.OnClickClose)),
            new UiNode("Details").BindObject(() => vm.SelectedItem, Details!).Size(0, 210),
            Scroll(new UiNode("Things") { new UiGrid { CellSize = new(Tile, 262), Spacing = 21, RowSpacing = 21 } }.BindList(() => vm.Items, Thing))
                .Size(0, 830).Out(out ScrollView scroll),
        })));
        (popup.Controller, popup.ScrollRect) = (controller, scroll);
        // The controller and the scroll view come out of the tree as it is built, so they can be
        // handed to the popup no earlier than this.
        return popup;
    }

    /// <summary>
    /// Amount and UnlocksAt share the same strip at the foot, so ShowAvailable and ShowUnavailable
    /// must not both hold, or the two texts overlap. The bar below them appears just for things
    /// with a capped amount.
    /// </summary>
    private static UiNode Thing(ConsumableViewModel thing) => new UiNode("Thing")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(36, 16), Footing = 6, FootingColor = Colors.Line },
        new UiButton(),
        Picture(null).Size(150, 150).Anchor(At.Top, 0, -14).BindImage(() => thing.Icon3D),
        Text("", Lettering.Number, Colors.Ink, At.Middle).Span(At.LowerLeft, At.LowerRight, 8, -94, 8, 50).BindValue(() => thing.Amount).BindActive(() => thing.ShowAvailable),
        Text("", Lettering.Number, Colors.Ash, At.Middle).Span(At.LowerLeft, At.LowerRight, 8, -94, 8, 50).BindValue(() => thing.UnlocksAt).BindActive(() => thing.ShowUnavailable),
        new UiNode("Room")
        {
            Shape(Colors.Sand, 7).Fill(),
            Shape(Colors.Mere, 7).Fill().BindFill(() => thing.AmountProgress),
        }.Span(At.LowerLeft, At.LowerRight, 24, -36, 24, 22).BindActive(() => thing.ValueCapped),
    }.Tinted().BindClick("Select");

    /// <summary>
    /// Fills the 210 units that Design keeps for the selected thing. UnlocksAtLong and Timer have
    /// separate conditions and lines in the column, so both can show together, unlike the labels on
    /// a tile.
    /// </summary>
    private static UiNode Details(ConsumableViewModel thing) => new UiNode("Chosen")
    {
        new UiShape { Color = Colors.Ink, Corners = new Corners(36, 16) },
        new UiRow { Padding = new Padding(20, 14, 28, 14), Spacing = 24 },
        Picture(null).Size(170, 170).BindImage(() => thing.Icon3D),
        Column(6,
            Text("", Lettering.Subheading, Colors.Bone).BindValue(() => thing.Title),
            Text("", Lettering.Small, Colors.Mist, wrap: true).BindValue(() => thing.Description),
            Text("", Lettering.Label, Colors.Lantern).BindValue(() => thing.UnlocksAtLong).BindActive(() => thing.ShowUnavailable),
            Text("", Lettering.Label, Colors.Lantern).BindValue(() => thing.Timer).BindActive(() => thing.ShowEventTimer)).Grow(),
        Localized(SmallButton("", icon: Icons.Safehouse), "MapHud.ContextMenu.Button.Build").BindActive(() => thing.UsableFromBackpack).BindClick("Use"),
    }.Fill();

    protected override void Preview(BackpackPopup popup) =>
        popup.Initialize(PreviewGame.Current.Player, StoryManager.Instance.MapController, PreviewGame.Current.Pipeline);
}
