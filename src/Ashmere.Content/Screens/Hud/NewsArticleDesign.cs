/*
 * Shows a news item as a sheet of text below a painted evening scene with a radio. Design stacks
 * dimmer, scene, close button and sheet in that order, later ones over earlier ones, and then
 * gives the title, message, sender name and portrait fields to the NewsArticle that fills them.
 * Preview does this filling with a sample item. The measures of scene, sheet and sender row depend
 * on each other, so change them together.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

/// <summary>News come by radio: whoever sent them is on it.</summary>
public sealed class NewsArticleDesign : PopupDesign<NewsArticle>
{
    /// <summary>
    /// Distance from the top of the canvas to the sheet. The view behind is 1120 high, so it runs
    /// on for 80 under the sheet and no bare wall shows between them.
    /// </summary>
    private const float SheetTop = 1040;

    private static readonly Color s_water = Color.Hex("#2A5E6C"), s_wall = Color.Hex("#354D4B");

    /// <summary>
    /// Values not named here stay as they are in the dusk palette.
    /// </summary>
    private static readonly LightPalette s_sky = Daylight.Dusk.Light with
    {
        SkyTop = Color.Hex("#16303C"),
        SkyUpper = Color.Hex("#3A5468"),
        SkyLower = Color.Hex("#A6606A"),
        Fog = Color.Hex("#F0A068"),
        Disc = Color.Hex("#FFE7A8"),
    };

    protected override NewsArticle Design(UiNode canvas)
    {
        // The mask cuts the hills off at their foot, which lies at 246 + 260 = 506. The water
        // begins at 505 and is added later, so it covers that edge by 1. Far hills are listed
        // before near ones, so that the near ones are drawn over them.
        var hills = new UiNode("Hills") { new UiMask() }.Top(260, 246);
        foreach (var hill in (ReadOnlySpan<UiNode>)
            [
                DuskHills.Hill(DuskHills.Far, 60, 560, 150), DuskHills.Hill(DuskHills.Far, 350, 420, 174), DuskHills.Hill(DuskHills.Far, 700, 520, 166),
                DuskHills.Hill(DuskHills.Far, 1000, 420, 130),
                DuskHills.Hill(DuskHills.Near, 150, 620, 90), DuskHills.Hill(DuskHills.Near, 420, 460, 128), DuskHills.Hill(DuskHills.Near, 700, 560, 120),
                DuskHills.Hill(DuskHills.Near, 1000, 560, 84),
            ])
            hills.Add(hill);
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Scene")
        {
            new FadeEntrance(),
            new UiHitArea(),
            Shape(s_wall).Fill(),
            new UiNode("View")
            {
                new UiMask(),
                new UiNode("Sky") { new LakeSky { Light = s_sky, Horizon = 0.55f, Width = 1, Sun = new(0.14f, 0.76f), SunRadius = 0.112f } }.Size(1080, 1120).Anchor(At.Top),
                hills,
                Shape(s_water).Top(620, 505),
                RadioStage.Create().Anchor(At.Top),
            }.Size(1080, 1120).Anchor(At.Top),
        }.Fill());
        var popup = new NewsArticle { LinkColor = Colors.Mere, Additive = true };
        // The popup has to exist by now, since the button calls its OnClickClose.
        canvas.Add(IconButton(Icons.Close).Anchor(At.UpperRight, -44, -40).Does(popup.OnClickClose));
        // The sender row is 172 high and starts 88 above the sheet's edge, so it reaches 172 - 88
        // = 84 into the sheet. The scrolled words begin at exactly 84 and do not run under the
        // portrait.
        var sheet = new UiNode("Sheet")
        {
            SheetGround(),
            new SheetEntrance(),
            new Standing { Docked = true, Whole = true },
            Scroll(new UiNode("Words")
            {
                new UiColumn { Padding = new Padding(52, 8, 52, 80), Spacing = 26 },
                Text("", Lettering.Display with { Size = 128 }, wrap: true).Out(out UiText title),
                new UiNode("Message")
                {
                    new UiText { Font = Lettering.Body.Font, FontSize = 42, LineHeight = 1.5f, Color = Colors.Ink, Wrap = true }.Out(out var message),
                    new TextMeshLinkURL()
                },
            }).Fill(0, 84, 0, 0),
            Row(24,
                new UiNode("Sender")
                {
                    new UiShape
                    {
                        Color = RarityColors.Of(0).Top, LowerColor = RarityColors.Of(0).Bottom, Corners = new Corners(80, 24), Ring = 10,
                        RingColor = Colors.Bone, TakesInput = false
                    },
                    new UiNode("Face") { new UiImage { Corners = new Corners(80, 24), TakesInput = false }.Out(out var face) }.Fill(),
                }.Size(160, 172),
                new UiNode("Name") { Text("", Lettering.Heading with { Size = 52 }).Bottom(60, 8).Out(out UiText sender) }.Size(0, 172).Grow()).Top(172, -88, 52),
        }.Fill(0, SheetTop, 0, 0);
        canvas.Add(sheet);
        (popup.TitleLabel, popup.MessageLabel, popup.SenderNameLabel, popup.SenderImage) = (title, message, sender, face);
        return popup;
    }

    /// <summary>
    /// The sample ends in a web address after a blank line, which gives the link component and
    /// LinkColor something to work on.
    /// </summary>
    protected override void Preview(NewsArticle popup) => popup.InitEvent(new NewsItem
    {
        Title = "Lantern Week", SenderName = "Vossel",
        Content = "For one week the whole shore puts its lamps out of doors. Bring tokens to the stalls, they have chests and cards and a ring toss that is almost honest. "
            + "Two days after the last lamp they pack up.\n\nashmere.example/lanterns",
    });
}
