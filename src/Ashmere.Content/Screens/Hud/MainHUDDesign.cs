/*
 * Builds the strip at the top of the map screen: the player's portrait, name and experience, the
 * survivor counter, and three currency pills. Design makes the parts that are needed twice first
 * (avatar, pills, survivors), places them in one row on the canvas, and then hands their
 * components to the MainHUD it returns. Amount wires one pill to its own CurrencyHUD, and
 * Survivors binds a counter and its tooltip to a view model. Preview fills the finished HUD from a
 * sample game. Many lookups go by node name or component type with a null-forgiving mark, so a
 * renamed or missing child shows up as a null error at run time.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

public sealed class MainHUDDesign : HudDesign<MainHUD>
{
    protected override MainHUD Design(UiNode canvas)
    {
        // Pages and sheets leave room for it.
        var hud = new MainHUD { SortOnTopDepth = true };
        var avatar = Avatar(null, 1);
        // Portrait and name plate call the same handler, so a change to one tap target usually
        // belongs in the other too.
        avatar.Add(new UiButton { Clicked = { hud.OnPlayerButtonClicked } });
        avatar.Add(new UiNode("Level")
        {
            new UiShape { Color = Colors.Lantern, Corners = 12, TakesInput = false },
            new UiRow { Padding = new Padding(12, 0, 12, 0), Align = At.Middle },
            Text("1", Lettering.Label with { Font = Fonts.Title(800) }, Colors.Ink, At.Middle).Out(out var level),
        }.Size(0, 42).Anchor(At.Bottom, 0, -12).Fit(height: false));
        // Kept in an array because the pills are placed in the row and read again for
        // CurrencyHuds, in this order. Their widths add up to 612, and three gaps of 14 make 654;
        // the Player node grows into what is left.
        UiNode[] pills =
        [
            Amount(Icons.Ammo, Colors.Ammo, CurrencyHelpers.Ammo, 216),
            Amount(Icons.Coin, Colors.Lantern, CurrencyHelpers.SoftCurrency, 224),
            Amount(Icons.Gem, Colors.Shallows, CurrencyHelpers.HardCurrency, 172),
        ];
        var survivors = Survivors(out var counter);
        canvas.Add(new UiNode("TopHud")
        {
            new UiRow { Spacing = 14, Align = At.UpperLeft },
            new UiNode("Player")
            {
                new UiRow { Spacing = 14, Align = At.UpperLeft },
                avatar,
                new UiNode("Who")
                {
                new UiColumn { Spacing = 8 },
                new UiNode("Name")
                {
                    new UiShape { Color = Colors.Plate, Corners = 18 },
                    new UiColumn { Padding = new Padding(16, 5, 16, 0), Spacing = 6 },
                    new UiButton { Clicked = { hud.OnPlayerButtonClicked } },
                    Text("", Lettering.Number, Colors.Bone).Out(out var name),
                    new UiNode("Experience")
                    {
                        new CurrencyHUD { CurrencyId = CurrencyHelpers.XP }.Out(out var levelHud),
                        new UiShape { Color = Colors.Bone.WithAlpha(0.24f), Corners = 6, TakesInput = false },
                        new UiNode("Fill") { new UiShape { Color = Colors.Lantern, Corners = 6, TakesInput = false }.Out(out var experience) }.Fill(),
                    }.Size(0, 12),
                    Localized(Shrinking(Text("", Lettering.Number with { Size = 24 }, Colors.Lantern), 14).Size(0, 24), "Level.Highest").Hidden().Out(out var highest),
                }.Size(0, 72),
                survivors,
                }.Size(242, 0),
            }.Grow(),
            pills[0],
            pills[1],
            pills[2],
        }.Top(136, HudMargin, HudMargin).Beyond(Yielding.AtTop).Out(out var top));
        (hud.TopHud, hud.SurvivorHUD) = (top, counter);
        hud.PlayerNameLabel = name.Get<UiText>()!;
        hud.PlayerLevelIndicator = level.Get<UiText>()!;
        // The shape of the avatar node itself, not of a child. It loses its second colour here and
        // is then given to PlayerPortrait as the background to colour.
        var ground = avatar.Get<UiShape>()!;
        ground.LowerColor = null;
        // The portrait image is looked up by name inside the avatar, so a node called Portrait
        // with a UiImage has to be there.
        hud.PlayerPortrait = avatar.Add(new PlayerPortrait { Portrait = avatar.Find("Portrait")!.Get<UiImage>(), BackgroundToColor = ground });
        // Starts hidden. MainHUD gets both the node and its label, so that it can show the badge
        // and write into it.
        var answers = Badge().Hidden();
        avatar.AddChild(answers);
        (hud.SupportNotification, hud.SupportNotificationLabel) = (answers, answers.Get<Badge>()!.Label!);
        // The experience bar is a CurrencyHUD too, with a shape as its gauge in place of an amount
        // text. It is kept in PlayerLevelHud and is not part of CurrencyHuds.
        levelHud.Gauge = experience;
        (hud.PlayerLevelHud, hud.HighestLevel) = (levelHud, highest);
        // Relies on Amount having added a CurrencyHUD to each pill; a pill without one would put a
        // null into the list.
        hud.CurrencyHuds = [.. pills.Select(pill => pill.Get<CurrencyHUD>()!)];
        return hud;
    }

    /// <summary>
    /// The counters need a player and a pipeline before they have anything to tell, so Init comes
    /// before ShowTooltip. The experience bar is not in CurrencyHuds and gets no Init from this
    /// loop.
    /// </summary>
    protected override void Preview(MainHUD hud)
    {
        var game = PreviewGame.Current;
        hud.ToggleTopHUD(showCurrencies: true, showSurvivorCounter: true, isPvp: false);
        hud.PlayerNameLabel.Text = "Maren";
        hud.CurrencyHuds.ForEach(counter => counter.Init(game.Player.Player, game.Pipeline));
        hud.SurvivorHUD.Init(game.Pipeline, game.Player.Player);
        hud.SurvivorHUD.ShowTooltip();
    }

    /// <summary>Tells, when it is touched, what survivors are for.</summary>
    private static UiNode Survivors(out SurvivorCounterHUD counter)
    {
        // Counter and tooltip show by separate flags of the view model. Their clicks are bound by
        // the names ShowTooltip and HideTooltip as strings, so the compiler will not notice when a
        // handler is renamed. The tooltip hangs at -68, which leaves 16 below the counter of
        // height 52.
        var node = new UiNode("Survivors")
        {
            ViewModel(out SurvivorCounterViewModel vm).Out(out var controller),
            new UiNode("Counter")
            {
                new UiShape { Color = Colors.Plate, Corners = 16 },
                new UiRow { Padding = new Padding(10, 0, 16, 0), Spacing = 8 },
                new UiButton(),
                Icon(Icons.Survivor, 38, Colors.Shallows),
                Text("", Lettering.Number with { Size = 34 }, Colors.Bone).BindValue(() => vm.SurvivorCount),
            }.Size(0, 52).Anchor(At.UpperLeft).Fit(height: false).BindActive(() => vm.ShowCounter).BindClick("ShowTooltip"),
            new UiNode("Tooltip")
            {
                new UiShape { Color = Colors.Ink, Corners = 18 },
                new UiColumn { Padding = new Padding(0, 0, 0, 18), Spacing = 12 },
                new UiButton(),
                Pointer(28).Anchor(At.UpperLeft, At.Middle, 60, -2).Free(),
                new UiNode("Title")
                {
                    new UiShape { Corners = new Corners(18, 0), TakesInput = false },
                    new UiRow { Padding = new Padding(24, 0, 24, 0) },
                    Text("", Lettering.Number, Colors.Bone).BindValue(() => vm.TooltipLabel),
                }.Size(0, 60).BindColor(() => vm.TitleBGColor),
                new UiNode("Message")
                {
                    new UiColumn { Padding = new Padding(24, 0, 24, 0) },
                    Text("", Lettering.Small, Colors.Bone, wrap: true).BindValue(() => vm.TooltipDescription),
                },
            }.Size(520, 0).Anchor(At.UpperLeft, 0, -68).Free().Fit(width: false).BindActive(() => vm.ShouldShowTooltip).BindClick("HideTooltip"),
        }.Size(0, 52);
        // Added once the node stands, because it needs the controller that the initializer above
        // hands out.
        counter = node.Add(new SurvivorCounterHUD { Controller = controller, FullRescueeColor = Colors.EmberFoot, BackgroundColor = Colors.Mere });
        return node;
    }

    /// <summary>
    /// Makes one currency pill. The node is named after the currency id, and its parts are found by
    /// the names Amount, More and Icon, which Pill has to supply. One CurrencyHUD then serves the
    /// text, the plus sign and both clicks.
    /// </summary>
    private static UiNode Amount(VectorIcon icon, Color color, string currency, float width)
    {
        var pill = Pill(icon, color, "", width).Named(currency);
        var amount = pill.Find("Amount")!.Get<UiText>()!;
        // What goes beyond the cap is a treasure, and no alarm.
        (amount.MinFontSize, amount.MarkColor) = (18, Colors.Lantern);
        var counter = new CurrencyHUD { CurrencyId = currency, Amount = amount, PlusIcon = pill.Find("More") };
        pill.Add(new UiButton());
        // The pill and its plus sign answer differently: the pill calls OnClick, the plus sign
        // goes to the shop section.
        pill.Does(counter.OnClick);
        pill.Find("More")!.Does(counter.OnClickOpenShopSection);
        pill.Add(counter);
        pill.Add(new CounterLook { Counter = counter, Icon = pill.Find("Icon")!.Get<UiGraphic>()!, IconColor = color });
        // Ammo alone gets the small plate with +1 and a timer, hung over the pill's lower left
        // corner.
        if (currency == CurrencyHelpers.Ammo)
            pill.Add(new UiNode("Refill")
            {
                new UiShape { Color = Colors.Plate, Corners = 12, TakesInput = false },
                Text("+1", Lettering.Label with { Size = 28, LineHeight = 1 }, Colors.Ammo).Fill(12, 0, 0, 0),
                Text("", Lettering.Label with { Size = 28, LineHeight = 1 }, Colors.Bone, At.Right).Fill(0, 0, 12, 0).Named("Timer"),
            }.Size(116, 36).Free().Anchor(At.LowerLeft, At.UpperLeft, 8, -8));
        // Has to come after the Refill plate is added, since that is where the Timer node comes
        // from. For coins and gems Find gives null and the counter is left without a timer text.
        counter.Timer = pill.Find("Timer")?.Get<UiText>();
        return pill;
    }
}
