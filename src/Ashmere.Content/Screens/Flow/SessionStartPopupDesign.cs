namespace Ashmere.Content.Screens;

using Ashmere.Map.Features;
using Ashmere.Test;
using static Ashmere.Content.Kit;

/// <summary>Who walks outside is told to look up. At a desk there are no cars, and he is told where he plays, then how he walks, and from then on where to.</summary>
public sealed class SessionStartPopupDesign : PopupDesign<SessionStartPopup>
{
    protected override SessionStartPopup Design(UiNode canvas)
    {
        var popup = new SessionStartPopup();
        var isAtDesk = World.Current.Use<AndroidBridge>().Activity is DesktopActivity;
        var goal = SessionStartPopup.FindGoal();
        var (icon, titleId, messageId, closeId) = !isAtDesk ? (Icons.Steps, "SessionStartPopup.Title", "SessionStartPopup.Message", "SessionStartPopup.Close")
            : !SessionStartPopup.IsAboutPractice
                ? (goal.Length > 0 ? Icons.Story : Icons.ArrowKeys, "FTUE.RealLocationPopUp.YourLocation", "MapHUD.DesktopHint.Title", "WalkingPopup.Ok")
            // Without a file, his streets will be made up.
            : World.Current.Use<MapExtract>().File.Length == 0 ? (Icons.HomePlace, "SessionStartPopup.NoMapTitle", "SessionStartPopup.NoMapMessage", "WalkingPopup.Ok")
            : (Icons.HomePlace, "SessionStartPopup.HarbourTitle", "SessionStartPopup.HarbourMessage", "WalkingPopup.Ok");
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(icon, 130, Colors.Lantern), out var title, out var message,
            Localized(Button(""), closeId).Does(popup.OnCloseClicked).TestId(UIElements.SessionStartPopup.Action.OK).Out(out UiButton close)));
        Localized(title.Owner, titleId);
        if (goal.Length > 0)
            message.Text = $"{Localization.Instance.GetText("Storyline.Next")} {goal}";
        else
            Localized(message.Owner, messageId);
        popup.CloseButton = close;
        return popup;
    }
}
