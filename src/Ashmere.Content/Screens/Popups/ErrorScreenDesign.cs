using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class ErrorScreenDesign : PopupDesign<ErrorScreen>
{
    protected override ErrorScreen Design(UiNode canvas)
    {
        var popup = new ErrorScreen();
        var reload = Button("Reload", ButtonKind.Main, Icons.Reload);
        var mail = Button("Send mail", ButtonKind.Third, Icons.Mail);
        reload.Get<UiButton>()!.Clicked = new() { popup.DoReload };
        mail.Get<UiButton>()!.Clicked = new() { popup.DoEmail };
        canvas.Add(PageGround());
        canvas.Add(new UiNode("Page")
        {
            new UiColumn { Padding = new Padding(PageMargin, 80, PageMargin, PageMargin), Spacing = 24 },
            Text("", Lettering.Heading, Colors.Bone, wrap: true).Out(out var title),
            Text("", Lettering.Body, Colors.Mist, wrap: true).Out(out var details),
            new UiNode("Message")
            {
                new UiShape { Color = Colors.Bone, Corners = 18 },
                new UiMask(),
                Text("", Lettering.Small, Colors.Ink, At.UpperLeft, wrap: true).Fill(24).Out(out var message),
            }.Grow(),
            reload,
            mail,
        }.Fill());
        popup.TitleLabel = title.Get<UiText>()!;
        popup.DetailsLabel = details.Get<UiText>()!;
        popup.MessageLabel = message.Get<UiText>()!;
        popup.MessageLabel.Tags = false;
        return popup;
    }
}
