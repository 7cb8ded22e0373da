/*
 * Builds the season pass screen out of nodes bound to view models. Sky gives the backdrop; Pass
 * lays a scrolled ladder beneath a fixed head and a foot that is active while the pass is for
 * sale. The ladder makes one Step for each of pass.Items, and Line sets its free tile, lantern and
 * premium tile in a row. Values, visibility and clicks run through bindings, so the methods here
 * build nodes and keep no state. StepHeight ties it together: rows, tiles, lanterns and the scroll
 * start are all measured with it.
 */
namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The pass of a season: lanterns on a cord, and rewards on both sides.</summary>
internal static class SeasonLights
{
    /// <summary>
    /// A line is 340 + 50 + 220 + 50 + 340 = 1000 wide. HeadHeight is the sum of the head's padding
    /// and its candles, 28 + 204 + 30 = 262, so these change together.
    /// </summary>
    private const float StepHeight = 236, TileWidth = 340, LampWidth = 220, Gap = 50, HeadHeight = 262, FootHeight = 236;
    private const string PassTitle = "Shop.WinterPass.Title", PassDescription = "Shop.WinterPass.Description";

    private static readonly Color s_nightTop = Color.Hex("#0C1A24"), s_night = Color.Hex("#17384A"), s_nightEnd = Color.Hex("#2F6A72"), s_star = Color.Hex("#E6F0DC");
    private static readonly Color s_candle = Color.Hex("#FFE2A0"), s_taken = Color.Hex("#3E9C95");

    private static readonly Corners s_tile = new(74, 20);

    /// <summary>
    /// Drawn in a box of 24 by 24 with y running downwards: the ridge moves between 12.89 and
    /// 15.56, and everything below it is filled down to 24.
    /// </summary>
    private static readonly VectorIcon s_hills = new VectorIcon("night hills").Fill("M0 15.56 4.22 13.33 8.89 15.33 14.22 12.89 19.11 15.11 24 13.56V24H0Z");

    public static UiNode Sky()
    {
        // Order matters from here on: the night comes first, then the glow, the stars and the
        // hills, each added over what is already there.
        var sky = new UiNode("Sky")
        {
            new UiNode("Night")
            {
                // Three bands meet without a seam, because each begins with the colour in which
                // the one above ends: plain down to 0.88 of the height, then two gradients that
                // join at 0.42.
                Shape(s_nightTop).Span(new(0, 0.88f), At.UpperRight),
                Shape(s_nightTop, lower: s_night).Span(new(0, 0.42f), new(1, 0.88f)),
                Shape(s_night, lower: s_nightEnd).Span(At.LowerLeft, new(1, 0.42f)),
            }.Fill().Beyond(),
            Shape(s_star.WithAlpha(0.035f), 400).Size(800, 800).Anchor(At.Top, At.Middle, 0, -470),
            Shape(s_star.WithAlpha(0.05f), 280).Size(560, 560).Anchor(At.Top, At.Middle, 0, -470),
        }.Fill();
        // Mirrored is handed the method and not a finished node, so it decides when Stars runs.
        sky.Add(new UiNode("Stars") { Hills.Mirrored(Stars) }.Fill().Beyond());
        sky.Add(Hills.Create(s_hills, Color.Hex("#C9D6D0").WithAlpha(0.16f), 1080));
        return sky;
    }

    /// <summary>
    /// Scatters the stars by arithmetic on the index instead of chance, so the same sky comes out
    /// at each call.
    /// </summary>
    private static UiNode Stars()
    {
        var stars = new UiNode("Part").Fill();
        for (var i = 0; i < 46; i++)
        {
            // Sizes go round in 4, 6, 8 and strengths in 0.2, 0.32, 0.44, 0.56, so a pair of both
            // comes back only after 12 stars.
            float size = 4 + i % 3 * 2;
            // The remainders keep x within 0 to 1079 and y within -300 to -1549. Star 1 has size 6
            // and lies at 458, -948. Half the size as corner makes it round.
            stars.Add(Shape(s_star.WithAlpha(0.2f + i % 4 * 0.12f), size / 2).Size(size, size)
                .Anchor(At.UpperLeft, At.Middle, (i * 397 + 61) % 1080, -300 - (i * 631 + i * i * 17) % 1250));
        }

        return stars;
    }

    /// <summary>
    /// The ladder fills the whole node and slides beneath head and foot, so its padding of 262 + 38
    /// above and 236 + 40 below lets the first and last step come clear of them. The scroll start
    /// is FirstOfInterest times StepHeight, for example 3 * 236 = 708, which holds only while each
    /// step is exactly that high. The headings go through Line too, so that they stand over their
    /// columns.
    /// </summary>
    public static UiNode Pass(BattlePassCategoryViewModel pass) => new UiNode("Pass")
    {
        Scroll(new UiNode("Ladder")
        {
            new UiColumn { Padding = new Padding(0, HeadHeight + 38, 0, FootHeight + 40) },
            Line(
                Localized(Text("", Lettering.Button with { Size = 44 }, Colors.Bone, At.Middle), "QuestsAndBattlePassPopup.Free").Size(TileWidth, 44),
                new UiNode("Cord") { Shape(Colors.Lantern).Size(14, 30).Anchor(At.Bottom) }.Size(LampWidth, 90),
                Localized(Text("", Lettering.Button with { Size = 44 }, Colors.Lantern, At.Middle), PassTitle).Size(TileWidth, 44)
                    .BindActive(() => pass.ShowsPremiumPass)).Size(0, 90),
            Column().BindList(() => pass.Items, Step),
        }).Fill().With(new LadderStart()).Bind(() => pass.FirstOfInterest, (LadderStart start, int step) => start.Height = step * StepHeight),
        Head(pass).Top(HeadHeight),
        Foot(pass).Bottom(FootHeight).BindActive(() => pass.IsForSale),
    }.Fill();

    /// <summary>
    /// The candles have a fixed width and the column beside them grows into the rest, where the
    /// description can wrap. The candle icon is what the node is built with; its image is then
    /// bound to TokenIcon.
    /// </summary>
    private static UiNode Head(BattlePassCategoryViewModel pass) => new UiNode("Head")
    {
        new UiShape { Color = Colors.Bone, Corners = new Corners(36, 56), Shadow = LargeShadow },
        new UiRow { Padding = new Padding(SheetMargin, 28, SheetMargin, 30), Spacing = 28 },
        new UiNode("Candles")
        {
            new UiShape { Color = s_candle, LowerColor = Colors.Lantern, Corners = new Corners(88, 22), TakesInput = false },
            Icon(Icons.Candle, 66, Colors.LanternFoot).Anchor(At.Top, 0, -26).BindImage(() => pass.TokenIcon),
            Text("", Lettering.Display, Colors.Ink, At.Middle).Top(84, 98).BindValue(() => pass.TokenCount),
        }.Size(176, 204),
        Column(18,
            Text("", Lettering.Body with { Size = 34, LineHeight = 1.36f }, wrap: true).BindValue(() => pass.LocalizedDescription),
            Row(0, Chip("", Icons.Timer).BindTimer(() => pass.ExpiryTime))).Grow(),
    };

    /// <summary>
    /// The text column grows and pushes the button to the side. Of the 236 in height, the padding
    /// takes 36 + 30 and leaves 170, enough for the button's 128.
    /// </summary>
    private static UiNode Foot(BattlePassCategoryViewModel pass) => new UiNode("Foot")
    {
        SheetGround(),
        new UiRow { Padding = new Padding(SheetMargin, 36, SheetMargin, 30), Spacing = 32, Align = At.Left },
        Column(10,
            Localized(Text("", Lettering.Title with { Size = 72 }), PassTitle),
            Localized(Text("", Lettering.Body with { Size = 32 }, Colors.Ash, wrap: true), PassDescription)).Grow(),
        Buy(pass),
    };

    private static UiNode Buy(BattlePassCategoryViewModel pass)
    {
        // Label and icon are placeholders until the bindings below fill them.
        var button = Button("", ButtonKind.Pay, Icons.Gem, large: true).Size(250, 128);
        // Relies on the button having children named "Icon" and "Label"; if Kit names them
        // otherwise, this fails when the screen is built, not when it is compiled. Without a price
        // icon the node is switched off, so the gem is not shown in its place.
        button.Find("Icon")!.BindImage(() => pass.PriceIcon).BindActive(() => pass.HasPriceIcon);
        button.Find("Label")!.BindValue(() => pass.Price);
        // The handler is given as text, so the compiler does not notice when the method of that
        // name is renamed.
        return button.BindClick("OnGetBattlePassClicked").Named("BuyPass");
    }

    /// <summary>
    /// Both tiles come from the same method and differ in the lambdas and the ground that they get.
    /// The premium tile also carries a lock while its rewards are not unlocked, and is switched off
    /// as a whole, lock included, where premium rewards are not shown.
    /// </summary>
    private static UiNode Step(BattlePassMilestoneViewModel step) => Line(
        Tile(step, () => step.FreeRewards.Items, () => step.AreFreeRewardsClaimed, () => step.CanClaimFree, Shape(Colors.Bone.WithAlpha(0.1f), s_tile)),
        Lantern(step),
        Tile(step, () => step.PremiumRewards.Items, () => step.ArePremiumRewardsClaimed, () => step.CanClaimPremium, PremiumGround())
            .With(Lock(step).BindActive(() => step.ArePremiumRewardsUnlocked, negate: true)).BindActive(() => step.ArePremiumRewardsShown)).Size(0, StepHeight);

    /// <summary>
    /// Adds the parts from left to right in the order given. The headings and the steps share it,
    /// and with it the gap, which keeps their columns in line.
    /// </summary>
    private static UiNode Line(params ReadOnlySpan<SceneObject> parts)
    {
        UiNode line = new("Step") { new UiRow { Spacing = Gap, Align = At.Top } };
        foreach (var part in parts)
            line.Add(part);
        return line;
    }

    /// <summary>
    /// Holds two looks, of which canClaim shows exactly one: "Waiting" with the given ground, and
    /// "Ready" with a claim button. The last three parameters are filled by the compiler with the
    /// text of the caller's lambdas, such as "() =&gt; step.CanClaimFree", so callers leave them
    /// out. They are handed on as path because in here the expression would be no more than
    /// "canClaim".
    /// </summary>
    private static UiNode Tile(
        BattlePassMilestoneViewModel step, Func<List<QuestsAndBattlePassRewardItemViewModel>> rewards, Func<bool> isClaimed, Func<bool> canClaim, UiNode ground,
        [CallerArgumentExpression(nameof(rewards))] string rewardsPath = "", [CallerArgumentExpression(nameof(isClaimed))] string claimedPath = "",
        [CallerArgumentExpression(nameof(canClaim))] string readyPath = "") => new UiNode("Tile")
    {
        new UiNode("Waiting")
        {
            // The ground lies lowest, then the rewards, then the check mark. Claimed rewards fade
            // to 0.42 under the mark instead of going away.
            ground.Fill(),
            ComingRewards.Row(rewards, 208, Colors.Bone, share: 0.47f, path: rewardsPath).Fill(0, 2, 0, -6).BindAlpha(isClaimed, yes: 0.42f, no: 1, path: claimedPath),
            Stone(84, 92, s_taken, Icon(Icons.Check, 44).Anchor(At.Middle)).Anchor(At.Middle, 0, -6).BindActive(isClaimed, path: claimedPath),
        }.Fill(0, 6, 0, StepHeight - 210).BindActive(canClaim, negate: true, path: readyPath),
        new UiNode("Ready")
        {
            new UiShape
            {
                // Stands out by its size as well as its colours: it begins 4 above the tile and
                // ends 16 before its foot, 224 high, where the waiting look has 236 - 6 - 26 =
                // 204.
                Color = Color.Hex("#B23E34"), LowerColor = Color.Hex("#FFB95A"), Corners = s_tile, Ring = 8, RingColor = Colors.Lantern,
                Shadow = new Shadow(0, 50, Colors.Lantern.WithAlpha(0.5f))
            },
            ComingRewards.Row(rewards, 160, Colors.Bone, share: 0.6f, beside: true, rewardsPath).Top(150, -8),
            SmallButton("").Bottom(78, 12, 14).BindValue(() => step.LocalizedClaimButtonText).BindClick("OnBattlePassMilestoneClaimClicked"),
        }.Fill(0, -4, 0, StepHeight - 220).BindActive(canClaim, path: readyPath),
    }.Size(TileWidth, StepHeight);

    /// <summary>
    /// Takes the place of the plain shape that free tiles get; Tile stretches either of them with
    /// Fill.
    /// </summary>
    private static UiNode PremiumGround() => new UiNode("Ground")
    {
        new UiShape
        {
            Color = Colors.Lantern.WithAlpha(0.1f), LowerColor = Colors.Lantern.WithAlpha(0.26f), Corners = s_tile, Border = 4,
            BorderColor = Colors.Lantern.WithAlpha(0.5f), TakesInput = false,
        },
    };

    /// <summary>Where only the pass is missing, it sells the pass.</summary>
    private static UiNode Lock(BattlePassMilestoneViewModel step) => new UiNode("Lock")
    {
        Stone(68, 74, Colors.Ink, Icon(Icons.Lock, 40, Colors.Lantern).Anchor(At.Middle)).BindActive(() => step.CanUnlockRest, negate: true),
        Stone(68, 74, Colors.Lantern, Icon(Icons.Lock, 40).Anchor(At.Middle)).BindClick("OnBattlePassMilestoneUnlockRestClicked").BindActive(() => step.CanUnlockRest),
    }.Size(68, 74).Anchor(At.LowerRight, -14, StepHeight - 198);

    /// <summary>
    /// Half the width is the largest corner that fits twice side by side, 42 for a width of 84, so
    /// that end becomes a full half circle.
    /// </summary>
    private static UiNode Stone(float width, float height, Color color, UiNode sign) =>
        new UiNode("Stone") { new UiShape { Color = color, Corners = new Corners(width / 2, 16) }, sign }.Size(width, height);

    /// <summary>
    /// Lays a lit cord over a dull one and builds the lamp twice, burning and dark. The number
    /// stands in both, so it can be read in either state and has a colour that suits each.
    /// </summary>
    private static UiNode Lantern(BattlePassMilestoneViewModel step)
    {
        var lantern = new UiNode("Lantern")
        {
            Shape(Color.Hex("#3E5A5E")).Span(At.Bottom, At.Top, -5, 0, -5, 0),
            Shape(Colors.Lantern, shadow: new Shadow(0, 30, Colors.Lantern.WithAlpha(0.6f))).Span(At.Bottom, At.Top, -7, 0, -7, 0).Out(out var light),
            new UiNode("Burning")
            {
                Glow(236, 0.12f),
                Glow(172, 0.16f),
                Lamp(isLit: true),
                Number(Colors.Ink).BindValue(() => step.TokenTarget),
            }.Fill().Out(out var burning),
            new UiNode("Dark")
            {
                Lamp(isLit: false),
                Number(Color.Hex("#DCE3D6")).BindValue(() => step.TokenTarget),
            }.Fill().Out(out var dark),
        }.Size(LampWidth, StepHeight);
        // Must be added before Bind, whose setter works on the LanternCord of this node and passes
        // it TokenCompletion as Share.
        lantern.Add(new LanternCord { Light = light.Rect(), Burning = burning, Dark = dark });
        return lantern.Bind(() => step.TokenCompletion, (LanternCord cord, float share) => cord.Share = share);

        // Half the size as corner gives a disc. The two discs lie one over the other, so the light
        // is stronger in the middle.
        static UiNode Glow(float size, float strength) => Shape(Colors.Lantern.WithAlpha(strength), size / 2).Size(size, size).Anchor(At.Top, At.Middle, 0, -116);

        static UiNode Lamp(bool isLit) => Picture(Environments.Lamp.Picture(isLit)).Size(LampWidth, 242).Anchor(At.Top, 0, 14);

        static UiNode Number(Color color) => Text("", Lettering.Heading with { Size = 54 }, color, At.Middle).Size(192, 60).Anchor(At.UpperLeft, 0, -108);
    }
}
