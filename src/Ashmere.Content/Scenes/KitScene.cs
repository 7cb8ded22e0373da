namespace Ashmere.Content;

using Ashmere.Content.Portraits;
using Ashmere.Content.Screens;
using static Ashmere.Content.Kit;

/// <summary>Every part that screens are made of.</summary>
public sealed class KitScene : DeveloperScene
{
    public override void Open(World world)
    {
        var aim = new UiNode("Aim") { world.Copy(CombatHUDDesign.Crosshair) };
        aim.Transform.LocalScale = new(0.5f);
        world.ActiveScene.Add(new UiNode("Canvas")
        {
            new Canvas(),
            Shape(Colors.Bone).Fill().Beyond(),
            new UiNode("Page")
            {
                new UiColumn { Padding = new Padding(44, 44), Spacing = 30 },
                Title("Buttons"),
                Row(16, Button("Primary"), Button("Second", ButtonKind.Second), Button("Third", ButtonKind.Third), Button("€4.99", ButtonKind.Pay)),
                Row(16, SmallButton("Small"), SmallButton("900", ButtonKind.Third, Icons.Coin), Off(SmallButton("Off", ButtonKind.Third)),
                    IconButton(Icons.Close), IconButton(Icons.Pause, dark: true), IconButton(Icons.Compass, round: true),
                    IconButton(Icons.Mail).With(Badge("2")), IconButton(Icons.Cards).With(Badge("3", gain: true))),
                Row(36,
                    Column(30, Title("Cards: large, small"), Row(28, CardOf("Imre", 1, 172, 20, Icons.Smg), Small(CardOf("Tolvar", 2, 198, 9, Icons.Lmg)))),
                    Column(
                        20, Title("Chests"), Row(-4, Chest("#C8502F"), Chest("#2F8F96"), Chest("#E0A33E")),
                        Row(16, Pill(Icons.Coin, Colors.Lantern, "12,480", 230), Pill(Icons.Gem, Colors.Shallows, "340", 180)))),
                Row(48,
                    Column(22, Title("Bars"), Bar(0.62f), Bar(0.5f, 0.2f), TierBar(5, 2), Slider(0.6f)).Size(470, 0),
                    Column(22, Title("Fight"), new UiNode("Fight")
                    {
                        new UiShape { Color = Color.Hex("#8A4A63"), LowerColor = Color.Hex("#F08A55"), Corners = new Corners(36, 16) },
                        aim.Size(0, 0).Anchor(At.Left, 110),
                        new UiNode("Health") { new UiColumn { Spacing = 30, Stretch = false }, HealthBar(0.44f, 0.26f), CompanionHealthBar(0.6f) }.Size(232, 72)
                            .Anchor(At.Right, -30),
                    }.Size(0, 206)).Grow()),
                Title("Rows, inputs and messages"),
                List(ListRow(Icons.Sound, "List row with toggle", Toggle(true)), ListRow(Icons.Music, "List row, off", Toggle(false))),
                Row(20, Input("Text input").Grow(), TimerChip("6 h 12 min"), TimerChip("0:58", Color.Hex("#F3B7BC"))),
                Row(20, Toast(Icons.Quests, "Feed message", "Headshots 29/30").Grow(), Tooltip("Tooltip: they hear a shot three streets away.").Grow()),
                Row(
                    40, Avatar(CardArt.Face("Sereth"), 3, 112), Avatar(CardArt.Face("Vossel"), 2, 112), Avatar(CardArt.Face("Wrenna"), 1, 112),
                    Avatar(CardArt.Face("Calder"), 0, 112), Marker(Icons.Encounter, Colors.Difficulty(-3), "", 96),
                    Marker(Icons.Infested, Colors.Difficulty(0), "07", 96), Marker(Icons.Raider, Colors.Difficulty(3), "", 96)),
            }.Fill(),
        });
    }

    private static UiNode Title(string text) => Text(text, Lettering.Subheading with { Font = Fonts.Title(800), LineHeight = 1 });

    private static UiNode Off(UiNode button)
    {
        button.Get<UiButton>()!.Interactable = false;
        return button;
    }

    private static UiNode CardOf(string name, int rarity, int power, int amount, VectorIcon role)
    {
        var card = Card();
        var face = card.Get<CardFace>()!;
        (face.Title, face.Rarity, face.Power, face.Class) = (name, rarity, $"{power}", role);
        (face.Amount, face.Progress, face.CanUpgrade) = ($"{amount}/20", amount / 20f, amount >= 20);
        face.Picture = CardArt.Hero(name);
        return card;
    }

    private static UiNode Small(UiNode card)
    {
        card.Anchor(At.Bottom).Transform.LocalScale = new(0.72f);
        return new UiNode("Small") { card }.Size(167, 324);
    }

    private static UiNode Chest(string ink) => Picture(CardArt.Chest(Color.Hex(ink))).Size(176, 176);
}
