/*
 * Lays out the popup for a completed quest board: titles, a grid of squares, and a sheet with the
 * tier, the reward and the button that closes it. Design builds the nodes, binds them to the view
 * model and gives the popup the two things it needs from the tree, its controller and the strip of
 * tiers. Square and Tier are templates for one entry each. Preview starts the popup with the quest
 * from BoardPreview.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using Ashmere.GuildQuest;
using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class QuestBoardCompletePopupDesign : PopupDesign<QuestBoardCompletePopup>
{
    /// <summary>
    /// Five squares fill the frame exactly. Across, 5 * 172 + 4 * 10 is 900, the frame's 960 less
    /// 30 on each side; down, 5 * 166 + 4 * 10 is 870, its 930 less 60. Sizes, gap and frame have
    /// to change together.
    /// </summary>
    private const float Width = 172, Height = 166, Gap = 10, TierWordsAt = 140;

    private static readonly Corners s_corners = new(66, 14);

    protected override QuestBoardCompletePopup Design(UiNode canvas)
    {
        // Made before the nodes, as the button takes its CloseClicked as handler.
        var popup = new QuestBoardCompletePopup();
        // The strip of tiers is twice as wide as the masked window round it. The current tier
        // fills the left half; the next tier, or the words after the final one, fills the right
        // half and stays out of sight until the strip is moved.
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out QuestBoardCompleteViewModel vm).Out(out var controller),
            Page(
                new UiNode("Rays") { new UiImage { Sprite = ChestLight.DrawRays(), Color = Colors.Lantern.WithAlpha(0.07f), TakesInput = false } }
                    .Size(6400, 6400).Anchor(At.Top, At.Middle, 0, -730),
                Text("", Lettering.Display with { Size = 124 }, Colors.Bone, At.Middle).Top(124, 48).BindValue(() => vm.TitleTopLine),
                Text("", Lettering.Title with { Size = 56 }, Colors.Lantern, At.Middle).Top(60, 184).BindValue(() => vm.TitleBottomLine).BindActive(() => vm.HasTiers),
                new UiNode("Frame")
                {
                    new UiShape
                    {
                        Color = Color.Hex("#0F1A19"), Corners = new Corners(104, 48), Border = 8, BorderColor = Colors.Lantern,
                        Shadow = new Shadow(0, 120, Colors.Lantern.WithAlpha(0.35f)), TakesInput = false
                    },
                    new UiNode("Squares") { new UiGrid { CellSize = new(Width, Height), Spacing = Gap, RowSpacing = Gap } }.Fill(30).BindList(() => vm.Squares, Square),
                }.Size(960, 930).Anchor(At.Top, 0, -266),
                new UiNode("Sheet")
                {
                    SheetGround(),
                    new UiColumn { Padding = new Padding(SheetMargin, 28, SheetMargin, SheetMargin), Spacing = 40 },
                    // Lower without tiers.
                    new SizeFitter { Height = true },
                    new UiNode("Tiers")
                    {
                        new UiMask(),
                        new UiNode("Strip")
                        {
                            new UiNode("Tier") { Step().BindValue(() => vm.QuestTier), new UiNode("Light").Fill().BindObject(() => vm.CurrentTier, Tier) }
                                .Span(At.LowerLeft, new(0.5f, 1)),
                            new UiNode("Next") { Step().BindValue(() => vm.TierComplete), new UiNode("Light").Fill().BindObject(() => vm.NextTier, Tier) }
                                .Span(new(0.5f, 0), At.UpperRight).BindActive(() => vm.ShowRegularTierComplete),
                            Text("", Lettering.Number, Colors.Ash, At.Left, wrap: true).Span(new(0.5f, 0), At.UpperRight).BindValue(() => vm.FinalTierComplete)
                                .BindActive(() => vm.ShowFinalTierComplete),
                        }.Span(At.LowerLeft, new(2, 1)).Out(out var strip),
                    }.Size(0, 150).BindActive(() => vm.HasTiers),
                    RewardBox.Create().BindReward(() => vm.Reward),
                    Button("", large: true).BindValue(() => vm.CloseButtonText).Does(popup.CloseClicked).Named("Claim"),
                }.Bottom(690)),
        }.Fill());
        (popup.Controller, popup.TierStrip) = (controller, strip.Rect());
        return popup;
    }

    protected override void Preview(QuestBoardCompletePopup popup)
    {
        // Without a session there is no quest to show, and the popup stays without its data.
        if (StoryManager.Instance.GlobalState is not { } session)
            return;
        var quests = BoardPreview.GetController(session);
        popup.Init(quests, quests.GuildQuest!, 2, "Lanternmoor Watch", alreadyClaimed: false, session.PlayerInfoController!, null);
    }

    /// <summary>
    /// Chest and face hang on the same IsChest, once negated, so a square shows one or the other.
    /// BindPortrait looks for a UiShape on the face itself and for a child named "Portrait", so
    /// neither may be moved or renamed. MemberPath takes the name of the row from the template's
    /// parameter, and every binding in here has to begin with it.
    /// </summary>
    private static UiNode Square(BoardFaceViewModel square) => new UiNode("Square")
    {
        new TurnsOver(),
        new UiShape { Color = Color.Hex("#B23E34"), LowerColor = Color.Hex("#FFB95A"), Corners = s_corners, TakesInput = false },
        Picture(null).Size(176, 176).Anchor(At.Bottom, 0, -4).BindImage(() => square.Chest).BindActive(() => square.IsChest),
        new UiNode("Face")
        {
            new UiShape { Corners = s_corners, TakesInput = false },
            Picture(null, new Corners(0, 14)).Size(164, 164).Anchor(At.Bottom).Named("Portrait"),
        }.Fill().BindActive(() => square.IsChest, negate: true).BindPortrait(() => square.Portrait),
    };

    /// <summary>
    /// The words begin 140 from the left, clear of the emblem, which is 130 wide. They start 44
    /// down, which leaves the line above them to Step.
    /// </summary>
    private static UiNode Tier(QuestTierView tier) => new UiNode("Tier")
    {
        Picture(null).Size(130, 150).Anchor(At.Left).BindImage(() => tier.Emblem),
        Column(4,
            Text("", Lettering.Heading with { Size = 52 }).BindValue(() => tier.TierName),
            BoardPoints.Create(28, Colors.Mere, Colors.Line).BindPoints(() => tier.TierData)).Fill(TierWordsAt, 44, 0, 0),
    }.Fill();

    private static UiNode Step() => Text("", Lettering.Number with { Size = 32 }, Colors.Ash).Fill(TierWordsAt, 0, 0, 110);
}
