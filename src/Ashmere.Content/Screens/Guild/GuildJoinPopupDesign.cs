/*
 * Builds the popup that invites the player into a guild: a dinner table with one chair left free,
 * a published picture over it, and a sheet with the guild's emblem, facts, tier and description.
 * Its three buttons reach their handlers by name through bindings, not through methods of the
 * popup, so Design needs to hand over only the controller. Join makes the main button with its
 * optional reward, and Published also serves GuildForcePopupDesign.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class GuildJoinPopupDesign : PopupDesign<GuildJoinPopup>
{
    /// <summary>
    /// The sky behind the tier's picture, from top to bottom. That picture is 134 high and starts
    /// 42 above the foot of a tile 146 high, so it ends at 176 and rises 30 above the tile.
    /// </summary>
    private static readonly Color s_dusk = Color.Hex("#27485A"), s_afterglow = Color.Hex("#7A4658");

    protected override GuildJoinPopup Design(UiNode canvas)
    {
        var popup = new GuildJoinPopup { SortOnTopDepth = true };
        canvas.Add(new UiNode("Page")
        {
            ViewModel(out GuildJoinViewModel vm).Out(out var controller),
            new FadeEntrance(),
            PageGround(),
            GuildPictures.Table(isTaken: false),
            Published().BindImage(() => vm.SurvivorGroupImage),
            new UiNode("Sheet")
            {
                SheetGround(),
                new UiColumn { Padding = new Padding(SheetMargin, 36, SheetMargin, 92) },
                new SizeFitter { Height = true },
                new UiNode("Guild")
                {
                    new UiRow { Spacing = 28 },
                    GuildEmblems.Emblem(150, tagged: false).BindGuild(() => vm.Guild),
                    Column(0,
                        Shrinking(Text("", Lettering.Display with { Size = 96 }).Size(0, 96)).BindValue(() => vm.GuildName),
                        new UiNode("Facts")
                        {
                            new UiRow { Spacing = 12 },
                            Row(0, Fact("(", Colors.Ash), Fact("", Colors.Ash).BindValue(() => vm.GuildTag), Fact(")", Colors.Ash)),
                            new UiNode("Gap").Size(12, 0),
                            Icon(Icons.Social, 46),
                            Fact("").BindValue(() => vm.MemberCount),
                        }.Size(0, 54)).Grow(),
                    new UiNode("Tier")
                    {
                        new UiShape { Color = s_dusk, LowerColor = s_afterglow, Corners = new Corners(60, 20), TakesInput = false },
                        new UiNode("Light") { new UiImage { KeepProportions = true, TakesInput = false } }.Size(130, 134).Anchor(At.Bottom, 0, 42).BindImage(() => vm.Emblem),
                        Text("", Lettering.Number with { Size = 38, Font = Fonts.Title(800) }, Colors.Bone, At.Middle).Bottom(44, 10).BindValue(() => vm.TierName),
                    }.Size(180, 146),
                }.Size(0, 160),
                Text("", Lettering.Body with { Size = 35, LineHeight = 1.4f }, wrap: true).BindValue(() => vm.GuildDescription),
                new UiNode("Space").Size(0, 28),
                new UiNode("Ways")
                {
                    new UiRow { Spacing = 20 },
                    Button("", ButtonKind.Third, large: true).With(Icon(Icons.Search, 60).Anchor(At.Middle, 0, 4).Free()).BindClick("OpenSocial")
                        .Named("Search").TestId(UIElements.GuildJoinPopup.Action.Search).Size(150, 128),
                    Join(vm).BindClick("JoinGuild").Named("Join").TestId(UIElements.GuildJoinPopup.Action.Join).Grow(),
                }.Size(0, 128),
            }.Bottom(0),
            IconButton(Icons.Close).BindClick("ClosePopup").Named("Close").TestId(UIElements.GuildJoinPopup.Action.Close).Anchor(At.UpperRight, -SheetMargin, -40),
        }.Fill());
        popup.Controller = controller;
        return popup;
    }

    /// <summary>
    /// Shows an invented group with the preview game's player. The ! after Guilds only quiets the
    /// compiler and checks nothing at run time, so this counts on a preview game that has guilds.
    /// </summary>
    protected override void Preview(GuildJoinPopup popup)
    {
        var game = PreviewGame.Current;
        popup.Init(game.Player.Player, game.Pipeline, game.Guilds!, GroupInvitePopupDesign.Example(
            "Gullwing", "GULL", "Salt on the boots, letters in the bag. We carry the post along the shore.", 22, [3, 3, 2, 0]));
    }

    /// <summary>What the designers have published covers the game's own picture.</summary>
    internal static UiNode Published() => new UiNode("Published") { new UiImage { Covers = true, TakesInput = false } }.Fill();

    /// <summary>
    /// Without a colour, Text falls back on its own default. The tag is made of three of these in a
    /// row without spacing, so the binding replaces the middle one and the brackets stay fixed.
    /// </summary>
    private static UiNode Fact(string text, Color? color = null) => Text(text, Lettering.Number with { Size = 44 }, color);

    /// <summary>
    /// Returns the button without a click; the caller binds it, names it and lets it grow beside
    /// the search button.
    /// </summary>
    private static UiNode Join(GuildJoinViewModel vm)
    {
        var button = Button("", large: true).BindValue(() => vm.JoinButtonText);
        // Sits inside the button next to the label and is hidden when there is no reward to claim.
        // The gem only holds the place until the binding brings the icon of the actual currency.
        // The fitter keeps the node as wide as icon, gap of 8 and amount together, however long
        // the number is.
        button.Add(new UiNode("Reward")
        {
            new UiRow { Spacing = 8 },
            new SizeFitter { Width = true },
            Icon(Icons.Gem, 56).BindImage(() => vm.ItemCurrencyIcon),
            Text("", Lettering.Button with { Size = 56 }).BindValue(() => vm.ItemCurrencyAmount),
        }.BindActive(() => vm.HasClaimableReward));
        return button;
    }
}
