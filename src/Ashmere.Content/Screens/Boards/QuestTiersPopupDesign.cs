/*
 * Builds the popup page where the guild's tiers stand as lights on hills, with the guild's name
 * and score above and a panel about the season's end reward that opens over it. `Design` makes the
 * tree, binds it to the `QuestTiersViewModel` and joins the scroll view, land and shade to
 * `TierSky`, which sets the scroll range once it gets the tiers. `Tier` builds the row for one
 * tier and leaves its place and light to a `TierRow`. The `Out` calls catch nodes while a tree is
 * built, so the lines that join them must come after it.
 */
namespace Ashmere.Content.Screens;

using Ashmere.GuildQuest;
using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class QuestTiersPopupDesign : PopupDesign<QuestTiersPopup>
{
    private static readonly Color s_glow = Color.Hex("#FFD59A"), s_night = Color.Hex("#0F2430");

    protected override QuestTiersPopup Design(UiNode canvas)
    {
        var popup = new QuestTiersPopup();
        // The order of the children counts, as later ones lie over earlier ones: the shade covers
        // the land that scrolls up, the guild's name stands on the shade, and "About" with its
        // dimmer covers the rest. The three discs of the sun share one centre, 190 from the left
        // and 512 below the hills' upper edge (-110 + 300, -26 + 216 and 50 + 140 all give 190),
        // so move them together. The farthest ridge passes there at about 504, and the hills'
        // picture comes after the discs, so it hides the sun's lower half.
        canvas.Add(new UiNode("Page")
        {
            ViewModel(out QuestTiersViewModel vm).Out(out var controller),
            new FadeEntrance(),
            Shape(Color.Hex("#14302F")).Fill().Beyond(),
            new UiNode("View")
            {
                new UiHitArea(),
                new ScrollView(),
                new TierSky(),
                new UiNode("Land")
                {
                    // More than there is to see, for whoever pulls it down.
                    Shape(s_night).Fill(0, -600, 0, 1800).Beyond(),
                    new UiNode("Hills")
                    {
                        // One begins under the other's edge.
                        Shape(Color.Hex("#5E4560"), lower: Color.Hex("#FFB36A")).Top(211, 329).Beyond(),
                        Shape(s_night, lower: Color.Hex("#5E4560")).Top(330).Beyond(),
                        Shape(s_glow.WithAlpha(0.08f), 300).Size(600, 600).Anchor(At.UpperLeft, -110, -212),
                        Shape(s_glow.WithAlpha(0.12f), 216).Size(432, 432).Anchor(At.UpperLeft, -26, -296),
                        Shape(Color.Hex("#F6A468"), 140).Size(280, 280).Anchor(At.UpperLeft, 50, -372),
                        // The picture's soft edges lie outside.
                        Hills.Mirrored(() => Picture(TierHills.Picture).Top(TierHills.Height, 0, -2)),
                        new UiNode("Tiers").Fill().BindList(() => vm.Tiers, Tier),
                    }.Bottom(TierHills.Height),
                }.Top(TierHills.Height).Out(out var land),
            }.Fill().Out(out TierSky sky).Bind(() => vm.Tiers, (TierSky view, List<QuestTierView> tiers) => view.Tiers = tiers),
            new UiNode("Shade")
            {
                Shape(s_night).Top(170).Beyond(),
                Shape(s_night, lower: s_night.WithAlpha(0)).Top(90, 170).Beyond(),
            }.Top(260).Out(out var shade),
            Row(22,
                Column(12,
                    Text("", Lettering.Title, Colors.Bone).BindValue(() => vm.GuildName),
                    Row(20,
                        Text("", Lettering.Subheading, Colors.Bone).BindValue(() => vm.GuildTag), Icon(Icons.Cup, 40, Colors.Lantern),
                        Text("", Lettering.Subheading, Colors.Bone).BindValue(() => vm.GuildScore))).Grow(),
                IconButton(Icons.Info, dark: true).BindClick("OpenInfo").Named("Info"),
                IconButton(Icons.Close).BindClick("Close").Named("Close")).Top(124, 40, SheetMargin),
            new UiNode("About")
            {
                Dimmer(0.78f),
                new UiNode("Panel")
                {
                    new UiShape { Color = Colors.Bone, Corners = new Corners(120, 28), Shadow = LargeShadow },
                    new UiColumn { Padding = new Padding(60, 60, 60, 56), Spacing = 26 },
                    new SizeFitter { Height = true },
                    Row(0, Spring(), Picture(null).Size(280, 280).BindImage(() => vm.SeasonEndRewardImage), Spring()),
                    Localized(Text("", Lettering.Title, align: At.Middle, wrap: true), "QuestTierRewardsPopup.SeasonEndRewardTitle"),
                    Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ash, At.Middle, wrap: true), "QuestTiersPopup.Info"),
                    Localized(Button(""), "Popup.Button.Close").BindClick("CloseInfo"),
                }.Size(860, 0).Anchor(At.Middle),
            }.Fill().BindActive(() => vm.ShowInfo),
        }.Fill());
        (sky.Scroll, sky.Shade) = (sky.Get<ScrollView>()!, shade);
        // `TierSky.Tiers` uses the scroll view, its content and the shade without a check, so all
        // three must be joined before the first list of tiers arrives. It then makes the land
        // higher by 300 for each tier above the fifth: with a seventh, 1920 becomes 2520.
        sky.Scroll.Content = land.Rect();
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(QuestTiersPopup popup)
    {
        // Without a global state there is no guild to show, and the popup stays as `Design` left
        // it.
        if (StoryManager.Instance.GlobalState is { } session)
            popup.Init(BoardPreview.GetController(session), session.GuildController);
    }

    private static UiNode Tier(QuestTierView tier)
    {
        // What the line below the name shows depends on the tier's state: a locked one has the
        // lock and its text, any other has its points, and the current and the completed one add
        // their own text to these. The row itself starts at the top, and `TierRow` moves it down
        // to its hill.
        var node = new UiNode("Tier")
        {
            new UiNode("Glow")
            {
                new UiShape { Color = Colors.Lantern.WithAlpha(0.06f), Corners = 160, Shadow = new Shadow(0, 150, Colors.Lantern.WithAlpha(0.3f)), TakesInput = false }
            }
                .Size(120, 120).Anchor(At.UpperLeft, At.Middle, 174, 170).Out(out var glow),
            Picture(null).Anchor(At.UpperLeft, At.LowerLeft).Out(out UiImage light),
            new UiNode("Words")
            {
                new UiRow { Spacing = 20 },
                Column(8,
                    Text("", Lettering.Number, Color.Hex("#D9E0D4")).BindValue(() => tier.TierTitle),
                    Text("", Lettering.Title, Colors.Bone).Out(out UiText name).BindValue(() => tier.TierName).BindColor(() => tier.IsCurrent, Colors.Lantern, Colors.Bone),
                    Row(18,
                        Icon(Icons.Lock, 38, Colors.Bone).BindActive(() => tier.IsLocked),
                        Text("", Lettering.Subheading with { Size = 38 }, Colors.Bone).BindValue(() => tier.LockedText).BindActive(() => tier.IsLocked),
                        BoardPoints.Create(32, Colors.Shallows, Colors.Bone.WithAlpha(0.26f)).BindPoints(() => tier.TierData).BindActive(() => tier.IsLocked, negate: true),
                        Text("", Lettering.Subheading with { Size = 38 }, Colors.Bone).BindValue(() => tier.CompletedTasksText).BindActive(() => tier.IsCurrent),
                        Text("", Lettering.Subheading with { Size = 38 }, Colors.Bone).BindValue(() => tier.ScoreGain).BindActive(() => tier.IsCompleted))).Grow(),
                new UiNode("Chest")
                {
                    new UiShape { Corners = new Corners(44, 18), Footing = 8, FootingColor = Colors.Ink.WithAlpha(0.4f) },
                    Picture(null).Size(132, 132).Anchor(At.Middle, 0, 8).BindImage(() => tier.TierRewardImage),
                }.Size(144, 140).BindColor(() => tier.IsCurrent, Colors.Bone, Colors.Ink.WithAlpha(0.62f)).BindClick("OpenRewardsView"),
            }.Size(644, 180).Anchor(At.UpperRight, -44, 0).Out(out var words),
        }.Top(0);
        // `TierRow` later writes only the Y of the words. Measured from their upper right corner,
        // that is their upper edge: 230 for the first tier puts it 230 above the row.
        words.Rect().Pivot = At.UpperRight;
        // Has to be complete before the binding below, since the setter of `TierRow.Tier` writes
        // to the light, the glow, the words and the name at once.
        node.Add(new TierRow { Light = light, Glow = glow.Rect(), Words = words.Rect(), Name = name });
        return node.Bind(() => tier.Self, (TierRow row, QuestTierView view) => row.Tier = view);
    }
}
