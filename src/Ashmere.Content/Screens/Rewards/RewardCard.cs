namespace Ashmere.Content.Screens;

using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

/// <summary>A card out of a chest: a template for the list of what is in it.</summary>
internal static class RewardCard
{
    private static readonly Color s_backFrame = Color.Hex("#49635B"), s_backTop = Color.Hex("#1E302D");

    public static UiNode Of(ItemViewModel item)
    {
        var face = ItemCard.InHand(item, strong: false)
            .Bind(() => item.Use, (CardFace card, string use) => card.Note = use)
            .Bind(() => item.LacksCoins, (CardFace card, bool lacks) => card.CanPayUpgrade = !lacks);
        face.Get<CardFace>()!.NoteLabel!.MinFontSize = 18;
        var front = new UiNode("Front")
        {
            new UiNode("Shine")
            {
                new UiShape { Color = Color.Clear, Corners = new Corners(74, 18), Shadow = new Shadow(0, 70, Colors.Lantern.WithAlpha(0.7f)), TakesInput = false }
            }.Fill().Out(out var shine),
            new UiNode("Glow") { new UiShape { Color = Color.Clear, Corners = new Corners(96, 40), TakesInput = false }.Out(out var glow) }.Fill(-22),
            face.Anchor(At.Middle),
            new UiNode("Flash") { new UiShape { Color = Color.Clear, Corners = new Corners(74, 18), TakesInput = false }.Out(out var flash) }.Fill(),
            Tag(Colors.Bone, Lettering.Heading with { Size = 54 }, "").Anchor(At.Top, At.Bottom, 0, -14).Out(out var amount),
            Tag(Colors.Lantern, Lettering.Subheading with { Font = Fonts.Title(800) }, "").Anchor(At.Top, At.Bottom, 0, -8).Out(out var news),
            // What points at the card leaves its tag to be read.
            new UiNode("Whole").Fill(0, -64, 0, 0).LessonItem(() => item.Id),
            new UiNode("TooltipAnchor").Anchor(At.Top, 0, 66).Out(out var tooltipAnchor),
            new UiNode("Upgradeable")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(22, 12), Border = 4, BorderColor = Colors.Ink, TakesInput = false },
                Icon(Icons.Up, 40).Anchor(At.Middle),
            }.Size(68, 68).Anchor(At.UpperRight, At.UpperRight, 5, 18).Out(out var upgradeable),
            new UiNode("Talent")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(22, 12), Border = 4, BorderColor = Colors.Ink, TakesInput = false },
                Icon(Icons.Coin, 44).Anchor(At.Middle).BindImage(() => item.TalentTriggeredIcon),
            }.Size(68, 68).Anchor(At.UpperLeft, At.UpperLeft, -5, 18).BindActive(() => item.ShowTalentTriggered),
            IconButton(Icons.Info, size: 64).With(new PopIn()).Named("Details").Anchor(At.UpperLeft, At.UpperLeft, -14, -56).Out(out UiButton details),
        }.Fill();
        PopupDesign.Localized(news, "Gacha.New");
        front.Add(new RevealGlow { Flash = flash, Glow = glow, Face = face.Get<CardFace>()! });
        var turning = new UiNode("Turning") { Back(), front }.Fill();
        var look = new RewardCardLook
        {
            Face = face.Get<CardFace>()!,
            Tag = amount.Get<UiShape>()!,
            Shine = shine,
            Back = turning.Find("Back")!,
            Front = front,
            CardsGotText = amount.GetBelow<UiText>()!,
            NewCardFX = news,
            UpgradeableCardFX = upgradeable,
            CardDetailsButton = details,
            TooltipAnchor = tooltipAnchor,
        };
        turning.Add(look);
        var node = new UiNode("RewardCard") { new UiGroup(), turning }.Size(232, 324).Anchor(At.Middle);
        node.Add(new GachaCardBehaviour
        {
            Card = look, FocusedScale = 1.62f, AnimationCardTallyPrerollSec = 0.3f,
            // Behind a card of this size only the outer ones are seen, and even four should lie all around it.
            ParticlesInsideBlastRadius = 2, ParticleSpiralStepInitialDeg = 77, ParticleSpiralStepDeg = 77,
        });
        return node;
    }

    /// <summary>The lantern over the water, before anybody knows what is on the other side.</summary>
    private static UiNode Back() => new UiNode("Back")
    {
        new UiShape { Color = s_backFrame, Corners = new Corners(74, 18), Shadow = SmallShadow },
        new UiNode("Sky")
        {
            new UiShape { Color = s_backTop, Corners = new Corners(66, 12), TakesInput = false },
            Shape(Colors.Ember, 75).Size(150, 150).Anchor(At.Top, At.Top, 0, -70),
            Shape(Colors.Slate, new Corners(0, 12)).Bottom(144),
            Shape(Colors.Ember, 6).Size(96, 12).Anchor(At.Top, At.Top, 0, -184),
            Shape(Colors.Ember, 6).Size(60, 12).Anchor(At.Top, At.Top, 0, -210),
            new UiNode("Season")
            {
                new UiImage { Color = Colors.Lantern, KeepProportions = true, TakesInput = false },
                new HolidayCardBackController { HolidayEventSprite = Icons.Candle },
            }.Size(96, 96).Anchor(At.Bottom, 0, 30),
        }.Fill(8, 8, 8, 8),
    }.Fill();

    private static UiNode Tag(Color color, Lettering lettering, string text) => new UiNode("Tag")
    {
        new UiShape { Color = color, Corners = 18, TakesInput = false },
        new UiRow { Padding = new Padding(18, 5, 18, 5) },
        new SizeFitter { Width = true, Height = true },
        Text(text, lettering with { LineHeight = 1 }, Colors.Ink, At.Middle),
    };
}
