namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class StashPopupDesign : HudDesign<StashPopup>
{
    private static readonly Color s_night = Color.Hex("#102228"), s_coinRim = Color.Hex("#A86F12");

    protected override StashPopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Veil")
        {
            new UiGroup().Out(out var veil),
            new FadeEntrance(),
            new UiHitArea(),
            Shape(s_night.WithAlpha(0.78f), lower: s_night.WithAlpha(0.62f)).Span(new(0, 0.45f), At.UpperRight),
            Shape(s_night.WithAlpha(0.62f), lower: s_night.WithAlpha(0)).Span(new(0, 0.22f), new(1, 0.45f)),
            new GachaSwipeCapture().Out(out var hands),
        }.Fill().Beyond());
        canvas.Add(new UiNode("Beams") { new StashBeams().Out(out var beams) }.Fill());
        canvas.Add(new UiNode("Source").Size(0, 0).Anchor(At.Middle).Out(out var source));
        canvas.Add(new UiNode("Reward")
        {
            ViewModel(out RewardViewModel vm).Out(out var controller),
            new UiNode("Cards").Fill().BindList(() => vm.Items, RewardCard.Of, renew: true).Out(out var cards),
        }.Fill());
        canvas.Add(new UiNode("Flying") { new UiGroup { TakesInput = false } }.Fill().Out(out var flying));
        canvas.Add(Bonus().Size(520, 140).Anchor(At.LowerLeft, 56, 328).Hidden().Out(out var bonus));
        canvas.Add(new UiNode("Hint")
        {
            new UiGroup { Alpha = 0, TakesInput = false }.Out(out var hint),
            new UiShape { Color = Colors.Ink.WithAlpha(0.9f), Corners = new Corners(30, 14) },
            new SizeFitter { Width = true },
            new UiRow { Padding = new Padding(36, 0, 36, 0), Align = At.Middle },
            Localized(Text("", Lettering.Subheading, Colors.Bone), "StashPopup.Take"),
        }.Size(0, 64).Anchor(At.Bottom, 0, 272));
        (beams.Cards, beams.Source) = (cards, source.Rect());
        var popup = new StashPopup
        {
            // An upgrade sends its experience from a card's page.
            SortOnTopDepth = true,
            Veil = veil,
            Controller = controller,
            GachaCardContainer = cards,
            DismissedAnimationRoot = flying,
            Source = source.Rect(),
            Hint = hint,
            BonusOverlay = bonus,
            BonusIcon = bonus.Find("Perk")!.Get<UiImage>()!,
            GetPlaces = CardPlaces.InRows,
            Bursts =
            [
                Burst(CurrencyHelpers.SoftCurrency, Icons.Coin, Colors.Lantern),
                Burst(CurrencyHelpers.HardCurrency, Icons.Gem, Colors.Shallows),
                Burst(CurrencyHelpers.Ammo, Icons.Ammo, Colors.Ammo),
                Burst("Candle", Icons.Candle, Colors.Lantern),
            ],
        };
        hands.BackgroundTap.Add(popup.OnBackgroundClick);
        return popup;
    }

    protected override void Preview(StashPopup popup)
    {
        var game = PreviewGame.Current;
        var player = game.Player.Player;
        game.Pipeline.ExecuteCommand(new OpenStashCommand(player, $"{Guid.NewGuid()}", "Preview", "GoldenStash", MissionType.Stash, 1, 0, 0, 0));
        popup.Initialize(game.Pipeline, player, game.PlayerInfo, new Vector2(0.84f, 0.33f), [3], interactive: true, null);
    }

    private static ItemParticleBurstDefinition Burst(string itemId, VectorIcon icon, Color color) => new()
    {
        ItemId = itemId,
        SmallBurstParticles = 4,
        BigBurstParticles = 14,
        AmountAtBigBurst = 300,
        Particle = new UiNode("Particle")
        {
            new UiShape { Color = s_coinRim, Corners = 46, Shadow = SmallShadow, TakesInput = false },
            Icon(icon, 72, color).Anchor(At.Middle),
            new CollectAnimation { Duration = 0.45f, ExplosionDuration = 0.2f },
        }.Size(92, 92).Anchor(At.Middle),
    };

    private static UiNode Bonus()
    {
        var plate = new UiNode("Bonus")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(52, 20), Shadow = LargeShadow, TakesInput = false },
            new UiNode("Perk") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(160, 176).Anchor(At.LowerLeft, 0, 0),
            Column(0,
                Localized(Text("", Lettering.Number, Colors.Mist), "PerkMoreStashRewards.Name"),
                Localized(Text("", Lettering.Heading with { Size = 56 }, Colors.Lantern), "StashPopup.Doubled")).Fill(160, 24, 30, 20),
        };
        plate.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(3));
        return plate;
    }
}
