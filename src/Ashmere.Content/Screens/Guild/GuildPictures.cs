namespace Ashmere.Content.Screens;

using Ashmere.Content.Environments;
using Ashmere.Content.Portraits;
using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The guilds' places as pictures, each under its own sky.</summary>
internal static class GuildPictures
{
    private static readonly Color s_nightTop = Color.Hex("#17384A"), s_nightEnd = Color.Hex("#2F6A72"), s_dayTop = Color.Hex("#A9CFC4"),
        s_dayEnd = Color.Hex("#F6EAC8"), s_disc = Color.Hex("#FFF6DC"), s_moon = Color.Hex("#E6F0DC"), s_eveningTop = Color.Hex("#25506A"),
        s_eveningEnd = Color.Hex("#93A035");

    /// <summary>What the postcards of the inbox show.</summary>
    public enum Kind
    {
        Shut,
        Door,
        Safehouse,
        Pot,
    }

    private static Picture SupperPicture =>
        CardArt.Scene("GuildSupper", new(new(0, 1.5f, -6.4f), new(0, 0.98f, 0), 18.5f, 1200, 448) { Light = GuildStages.Firelight }, () => GuildStages.Supper(hasGuests: true));

    private static Picture FlagPicture =>
        CardArt.Scene("GuildFlag", new(new(0, 1.5f, -12), new(0, 3.18f, 0), 13, 1000, 520) { Light = GuildStages.Morning, Far = 260 }, () => GuildStages.Flag(hasPeople: false));

    /// <summary>Other people's supper.</summary>
    public static UiNode Supper(float height) => Night(SupperPicture, new Corners(60, 20)).Size(0, height);

    /// <summary>The same without an end, for the head of a page.</summary>
    public static UiNode SupperBehind(float height)
    {
        const float below = 560, shaded = 140;
        // The page is made while players look at the map, so another thread builds what they see once they open it.
        var supper = new Lazy<SceneObject>(() =>
        {
            var scene = GuildStages.Supper(hasGuests: true);
            scene.MoveToLayer(Layers.Number(Screens.Filmed.Layer));
            return scene;
        });
        Task.Run(() => supper.Value);
        var stage = SceneDesign.Node("Stage", SceneDesign.Node("Place", new BuiltWhenSeen { Content = supper }));
        stage.Transform.LocalPosition = new(7000, 0, 0);
        return new UiNode("Supper")
        {
            Filmed(stage, new(new(0, 1.5f, -6.4f), new(0, 1.19f, 0), 15.7f), GuildStages.Firelight, s_nightTop, s_nightEnd, height, below).Behind(Moon(228, 190)),
            // Beside the page in a wide window the night goes on below, without a seam.
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink).Top(height + below - shaded, shaded).Beyond(),
            Shape(Colors.Ink).Fill(0, height + below - 2, 0, 0).Beyond(),
        }.Fill();
    }

    /// <summary>A flag that bears no emblem yet.</summary>
    public static UiNode Flag(float height, params ReadOnlySpan<SceneObject> content)
    {
        var card = new UiNode("Flag")
        {
            new UiShape { Color = s_dayTop, LowerColor = s_dayEnd, Corners = new Corners(60, 20), Shadow = SmallShadow },
            Shape(s_disc, 250).Size(500, 500).Anchor(At.Middle, 206, -10),
            Cover(FlagPicture, new Corners(60, 20)),
        }.Size(0, height);
        foreach (var part in content)
            card.Add(part);
        return card;
    }

    /// <summary>The guild round its fire, dark enough below for words.</summary>
    public static UiNode Gift(float height, params ReadOnlySpan<SceneObject> content)
    {
        var corners = new Corners(60, 20);
        var card = Night(
            CardArt.Scene(
                "GuildGift", new(new(0, 1.5f, -6.4f), new(0, 0.72f, 1), 18.5f, 1000, 484) { Light = GuildStages.Firelight },
                () => GuildStages.Camp(["Wrenna", "Tolvar", "Oona", "Vossel", "Mattis"], out _)), corners).Size(0, height);
        card.Add(new UiNode("Shade") { new UiShape { Color = Colors.Ink.WithAlpha(0), LowerColor = Colors.Ink, Corners = new Corners(0, 20), TakesInput = false } }.Bottom(200));
        foreach (var part in content)
            card.Add(part);
        return card;
    }

    public static UiNode Card(Kind kind)
    {
        var corners = new Corners(60, 0, 0, 20);
        return kind switch
        {
            Kind.Door => Night(
                CardArt.Scene("GuildDoor", new(new(1, 1.5f, -2.6f), new(0.07f, 1.26f, 2), 23, 250, 250) { Light = GuildStages.Porchlight }, () => GuildStages.Door(isOpen: true)),
                corners),
            Kind.Shut => Night(
                CardArt.Scene("GuildShut", new(new(1, 1.5f, -3.4f), new(0.1f, 1.2f, 2), 26, 250, 250) { Light = GuildStages.Porchlight }, () => GuildStages.Door(isOpen: false)),
                corners),
            Kind.Pot => Night(
                CardArt.Scene("GuildPot", new(new(0, 1.5f, -3.6f), new(0, 0.95f, 0), 27, 250, 250) { Light = GuildStages.Firelight }, () => GuildStages.Supper(hasGuests: false)),
                corners),
            _ => Night(CardArt.Still("GuildSafehouse", new(new(-7, 2.2f, -9), new(0, 2.2f, 0), 30, 250, 250) { Light = GuildStages.Porchlight, Far = 60 }, House), corners),
        };
    }

    /// <summary>A living picture of the members round their fire.</summary>
    public static UiNode Camp(float height)
    {
        var stage = GuildStages.Camp([], out var people);
        stage.Transform.LocalPosition = new(3500, 0, 0);
        return Filmed(stage, new(new(0, 1.45f, -5.2f), new(0, 0.962f, 1), 30.8f), GuildStages.Firelight, s_nightTop, s_nightEnd, height)
            .Behind(Moon(290, -40)).With(new GuildCamp { People = people });
    }

    /// <summary>The founder under a blank flag, and the first who come.</summary>
    /// <param name="height">That of the picture.</param>
    /// <param name="below">How far the meadow goes on below it.</param>
    public static UiNode Founding(float height, float below)
    {
        var stage = GuildStages.Flag(hasPeople: true);
        stage.Transform.LocalPosition = new(4000, 0, 0);
        return Filmed(stage, new(new(0, 1.5f, -12), new(0, 2.455f, 0), 26.1f), GuildStages.Morning, s_dayTop, s_dayEnd, height, below)
            .Behind(Shape(s_disc, 257).Size(514, 514).Anchor(At.Top, At.Middle, 172, -389));
    }

    /// <summary>The guild's gate by night, with whoever invites before it.</summary>
    public static UiNode Gate()
    {
        var stage = WelcomeStages.Gate(out var host);
        stage.Transform.LocalPosition = new(4400, 0, 0);
        return Filmed(stage, new(new(0, 1.6f, -7.9f), new(0, 1.13f, 0), 40), WelcomeStages.Light, s_nightTop, s_nightEnd, 1920)
            .Behind(Moon(286, -67)).With(new GuildHost { Place = host });
    }

    /// <summary>Dinner, with one chair left for the player.</summary>
    /// <param name="isTaken">Whether he sits on it.</param>
    public static UiNode Table(bool isTaken)
    {
        var stage = WelcomeStages.Table(isTaken);
        stage.Transform.LocalPosition = new(isTaken ? 4800 : 5200, 0, 0);
        return Filmed(stage, new(new(0, 3.2f, -6.1f), new(0, 0.955f, 0), 40), WelcomeStages.Light, s_eveningTop, s_eveningEnd, 1920);
    }

    /// <summary>Where those wait who were shown out, if there are any.</summary>
    /// <param name="hasGuests">Whether somebody looks over it.</param>
    /// <param name="height">That of the picture.</param>
    /// <param name="below">How far the ground goes on below it.</param>
    public static UiNode Fence(bool hasGuests, float height, float below)
    {
        var stage = GuildStages.Fence(hasGuests);
        stage.Transform.LocalPosition = new(hasGuests ? 6200 : 6600, 0, 0);
        return Filmed(
            stage, new(new(0, 1.62f, -6), new(0, 1.3f, 0), 36), GuildStages.Porchlight with { Sun = Color.Hex("#E8B080") }, s_nightTop, s_nightEnd, height,
            below).Behind(Moon(60, -314));
    }

    /// <summary>Between the sky and what stands before it.</summary>
    private static UiNode Behind(this UiNode picture, UiNode disc)
    {
        picture.Add(new UiMask());
        picture.AddChild(disc).Transform.SiblingIndex = 1;
        return picture;
    }

    private static UiNode Moon(float aside, float up)
    {
        var moon = new UiNode("Moon").Size(0, 0).Anchor(At.Top, At.Middle, aside, up);
        foreach ((var radius, var alpha) in (ReadOnlySpan<(float, float)>)[(310, 0.07f), (220, 0.12f), (148, 1)])
            moon.Add(Shape(s_moon.WithAlpha(alpha), radius).Size(2 * radius, 2 * radius).Anchor(At.Middle));
        return moon;
    }

    private static MeshBuilder House() =>
        new MeshBuilder().Add(
            new HouseLook(Color.Hex("#F0E2C6"), Color.Hex("#3E8C86")) { Width = 4.6f, Depth = 5, Height = 2.9f, RoofHeight = 2.4f, Lit = 1, Seed = 2 }.Build(),
            default, yaw: 190).Add(Props.Fir(Color.Hex("#3D6A5A")), new(3.6f, 0, 2), scale: 1.6f);

    private static UiNode Filmed(SceneObject stage, Shot shot, LightPalette light, Color sky, Color horizon, float height, float below = 0) => new UiNode("Stage")
    {
        Shape(sky, lower: horizon).Top(height),
        // It grows upwards as well, where nobody sees it, so that all stays in its place.
        Screens.Filmed.Create(stage, shot.Grown(1 + 2 * below / height), light, far: 260).Fill(0, -below, 0, 0),
    }.Top(height + below).Beyond();

    private static UiNode Night(Picture picture, Corners corners) => new UiNode("Picture")
    {
        new UiShape { Color = s_nightTop, LowerColor = s_nightEnd, Corners = corners },
        Cover(picture, corners),
    }.Fill();

    /// <summary>As large as its parent needs, from edge to edge.</summary>
    private static UiNode Cover(Picture picture, Corners corners) => new UiNode("Cover")
    {
        new UiImage { Sprite = new Sprite(picture), Corners = corners, Covers = true, TakesInput = false },
    }.Fill();
}
