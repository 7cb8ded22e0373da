/*
 * Fills a whole page with an error's title, details and message, and offers to reload or send
 * mail. The texts start empty, and the popup fills them through the labels assigned at the end.
 * The message box takes the height that the other parts leave, and its mask cuts off longer text.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using static Ashmere.Content.Kit;

public sealed class ErrorScreenDesign : PopupDesign<ErrorScreen>
{
    protected override UISoundType Sound => UISoundType.Error;

    protected override ErrorScreen Design(UiNode canvas)
    {
        var popup = new ErrorScreen();
        canvas.Add(PageGround());
        canvas.Add(new UiNode("Page")
        {
            new UiColumn { Padding = new Padding(PageMargin, 80, PageMargin, PageMargin), Spacing = 24 },
            Text("", Lettering.Heading, Colors.Bone, wrap: true).Out(out UiText title),
            Text("", Lettering.Body, Colors.Mist, wrap: true).Out(out UiText details),
            new UiNode("Message")
            {
                new UiShape { Color = Colors.Bone, Corners = 18 },
                new UiMask(),
                Text("", Lettering.Small, Colors.Ink, At.UpperLeft, wrap: true).Fill(24).Out(out UiText message),
            }.Grow(),
            Button("Reload", ButtonKind.Main, Icons.Reload).Does(popup.DoReload),
            Button("Send mail", ButtonKind.Third, Icons.Mail).Does(popup.DoEmail),
        }.Fill());
        // Error messages may hold angle brackets, such as those of generic types, which should
        // appear as written.
        message.Tags = false;
        (popup.TitleLabel, popup.DetailsLabel, popup.MessageLabel) = (title, details, message);
        return popup;
    }
}
