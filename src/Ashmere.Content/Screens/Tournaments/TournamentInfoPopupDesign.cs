using Ashmere.UX.Popup.Tournament;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class TournamentInfoPopupDesign : PopupDesign<TournamentInfoPopup>
{
    private static readonly VectorIcon[] s_signs = [Icons.Social, Icons.Ticket, Icons.Power, Icons.Cup];

    protected override TournamentInfoPopup Design(UiNode canvas)
    {
        var popup = new TournamentInfoPopup { Additive = true };
        UiNode rules = Column(30).Named("Rules");
        foreach ((int i, VectorIcon sign) in s_signs.Index())
        {
            rules.Add(Row(26,
                new UiNode("Sign") { new UiShape { Color = Colors.Ink, Corners = new Corners(46, 16), TakesInput = false }, Icon(sign, 56, Colors.Lantern).Anchor(At.Middle) }.Size(92, 100),
                Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ink, wrap: true).Grow(), $"TournamentInfoPopup.Rule{i + 1}")));
        }

        canvas.Add(Dimmer());
        UiNode dialog = Dialog(Icon(Icons.Cup, 120, Colors.Lantern).Anchor(At.Middle), out UiText title, out UiText message, rules, new UiNode("Gap").Size(0, 12), Localized(Button(""), "Popup.Button.Close").Does(popup.Close));
        Localized(title.Owner, "TournamentInfoPopup.Title");
        Localized(message.Owner, "TournamentInfoPopup.Message");
        canvas.Add(dialog);
        return popup;
    }
}
