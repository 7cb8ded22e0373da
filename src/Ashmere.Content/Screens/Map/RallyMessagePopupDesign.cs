/*
 * Builds the popup in which a player writes a line for friends, with a live preview of the message
 * over a filmed night scene with a flare. Design makes the tree around a RallyMessageViewModel:
 * the bindings read it, and the returned popup carries its controller along with the field, the
 * button and the emblem in the flare. Preview then fills the popup with sample data, either
 * through its Initialize or by binding a model directly.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.UX.UserInput;
using static Ashmere.Content.Kit;

/// <summary>What friends will read stands there as they will see it, and grows with every letter.</summary>
public sealed class RallyMessagePopupDesign : PopupDesign<RallyMessagePopup>
{
    /// <summary>
    /// Handed to the field as its limit; the preview text wraps, so a full line can run over
    /// several rows of the card.
    /// </summary>
    private const int LongestLine = 80;

    protected override RallyMessagePopup Design(UiNode canvas)
    {
        var stage = ChapterStages.Stage("FlareStage", 12);
        LessonStages.FireFlare(stage, Daylight.Night, 0, 8);
        // One of two symbols heads the message: the guild's emblem while IsGuildKnown holds, the
        // rally icon otherwise. The large emblem in the star has no binding, so it has to be set
        // through GuildSymbol.
        canvas.Add(new UiNode("Page")
        {
            new UiHitArea(),
            Filmed.Outdoors(stage, LessonStages.Reddened(Daylight.Night.Light, 0.4f), new(0, 1.6f, -6.4f), 1.6f, 44, Vector2.Zero, 0, 0.5f, far: 1300)
                .With(Smoke()).With(FlareStar.Create(GuildEmblems.Emblem(276, tagged: false).Out(out var emblem))),
            Sheet(28,
                Localized(Text("", Lettering.Subheading, Colors.Ash), "RallyMessagePopup.Title"),
                new UiNode("Message")
                {
                    ViewModel(out RallyMessageViewModel vm).Out(out var controller),
                    new UiShape { Color = Colors.White, Corners = new Corners(52, 20), Shadow = SmallShadow },
                    new UiRow { Padding = new Padding(28, 28, 32, 30), Spacing = 26 },
                    GuildEmblems.Emblem(108, tagged: false).BindGuild(() => vm.Guild).BindActive(() => vm.IsGuildKnown),
                    Icon(Icons.Rally, 108, Inks.Rot).BindActive(() => vm.IsGuildKnown, negate: true),
                    Column(6,
                        Localized(Text("", Lettering.Heading), "RallyFlag.Name"),
                        Text("", Lettering.Body with { Size = 34 }, Colors.Ink, wrap: true).BindValue(() => vm.Preview)).Grow(),
                }.Fit(width: false),
                Input("", limit: LongestLine).Size(0, 124).Out(out var line),
                Localized(Button("", icon: Icons.Send, large: true), "RallyMessagePopup.Send").Named("SendButton").Out(out var send)),
        }.Fill());
        var input = line.Get<InputField>()!;
        line.Add(new FilterSurrogatesAndZWJ());
        return new RallyMessagePopup
        {
            SortOnTopDepth = true, Controller = controller, GuildSymbol = emblem.Get<GuildSymbol>()!, InputField = input, SendButton = send.Get<UiButton>()!
        };
    }

    /// <summary>From the gun to the star.</summary>
    private static UiNode Smoke() => new UiNode("Smoke")
    {
        new UiNode("Glow") { new UiShape { Color = Color.Clear, Corners = 30, Shadow = new Shadow(0, 110, Color.Hex("#FFC27A").WithAlpha(0.55f)), TakesInput = false } }
            .Size(60, 60).Anchor(At.Bottom, At.Middle, 47, 4),
        Icon(new VectorIcon("flare smoke").Stroke("M19.5 24C19.5 19 23 17 20 12.5 17.5 9 9 9 6 1", 2.4f), 160, Color.Hex("#FFB89A").WithAlpha(0.75f)).Fill(),
    }.Size(160, 160).Anchor(At.Top, At.Top, 60, -520);

    protected override void Preview(RallyMessagePopup popup)
    {
        // With guilds in the preview game the popup sets itself up through Initialize, given a
        // callback that does nothing.
        if (PreviewGame.Current.Guilds is { } guilds)
        {
            popup.Initialize(guilds, "Mill Lane", "Maren", isUnnamed: false, static _ => { });
            return;
        }

        // Without them, a made-up guild feeds both emblems: the bound one through the view model,
        // the one in the star through Set, with the same four ids so that they match.
        var guild = new GuildDiscovery { SymbolIcon1Id = 1, SymbolIcon2Id = 2, SymbolColor1Id = 5, SymbolColor2Id = 4 };
        popup.Controller.Bind(new RallyMessageViewModel("Mill Lane", "Maren", isUnnamed: false) { Guild = guild, Line = "Four sites within reach, bring ammo." });
        popup.GuildSymbol.Set("", guild.SymbolIcon1Id, guild.SymbolIcon2Id, guild.SymbolColor1Id, guild.SymbolColor2Id);
    }
}
