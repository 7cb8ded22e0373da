/*
 * Builds a rules dialog for the tournament with a title, a message, one row per sign and a close
 * button. The popup object is created before the tree because the button calls its Close method
 * directly, with no view model or controller in between.
 */
namespace Ashmere.Content.Screens;

using Ashmere.UX.Popup.Tournament;
using static Ashmere.Content.Kit;

public sealed class TournamentInfoPopupDesign : PopupDesign<TournamentInfoPopup>
{
    /// <summary>
    /// The position picks the text: index 0, Icons.Social, goes with Rule1 and index 3, Icons.Cup,
    /// with Rule4. Reordering changes which sign explains which rule, and a fifth sign needs a
    /// Rule5 text.
    /// </summary>
    private static readonly VectorIcon[] s_signs = [Icons.Social, Icons.Ticket, Icons.Power, Icons.Cup];

    protected override TournamentInfoPopup Design(UiNode canvas)
    {
        var popup = new TournamentInfoPopup { Additive = true };
        var rules = Column(30).Named("Rules");
        foreach ((var i, var sign) in s_signs.Index())
        {
            rules.Add(Row(26,
                new UiNode("Sign")
                {
                    new UiShape { Color = Colors.Ink, Corners = new Corners(46, 16), TakesInput = false },
                    Icon(sign, 56, Colors.Lantern).Anchor(At.Middle)
                }.Size(92, 100),
                Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ink, wrap: true).Grow(), $"TournamentInfoPopup.Rule{i + 1}")));
        }

        canvas.Add(Dimmer());
        var dialog = Dialog(
            Icon(Icons.Cup, 120, Colors.Lantern).Anchor(At.Middle), out var title, out var message, rules, new UiNode("Gap").Size(0, 12),
            Localized(Button(""), "Popup.Button.Close").Does(popup.Close));
        Localized(title.Owner, "TournamentInfoPopup.Title");
        Localized(message.Owner, "TournamentInfoPopup.Message");
        canvas.Add(dialog);
        return popup;
    }
}
