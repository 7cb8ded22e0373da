namespace Ashmere.Content.Screens;

using Ashmere.Map.Features;
using Ashmere.Test;
using static Ashmere.Content.Kit;

/// <summary>
/// Who walks outside is told to look up. At a desk there are no cars, and he is told where he plays, then how he walks, and from then on where to; on another
/// day first of all what is new.
/// </summary>
public sealed class SessionStartPopupDesign : PopupDesign<SessionStartPopup>
{
    protected override SessionStartPopup Design(UiNode canvas)
    {
        var popup = new SessionStartPopup();
        var isAtDesk = World.Current.Use<AndroidBridge>().Activity is DesktopActivity;
        var goal = SessionStartPopup.FindGoal();
        var homecoming = popup.Homecoming;
        var (icon, titleId, messageId, closeId) = !isAtDesk ? (Icons.Steps, "SessionStartPopup.Title", "SessionStartPopup.Message", "SessionStartPopup.Close")
            : homecoming != null ? (Icons.Story, "SessionStartPopup.BackTitle", "", "WalkingPopup.Ok")
            : !SessionStartPopup.IsAboutPractice
                ? (goal.Length > 0 ? Icons.Story : Icons.ArrowKeys, "FTUE.RealLocationPopUp.YourLocation", "MapHUD.DesktopHint.Title", "WalkingPopup.Ok")
            // Without a file, his streets will be made up.
            : World.Current.Use<MapExtract>().File.Length == 0 ? (Icons.HomePlace, "SessionStartPopup.NoMapTitle", "SessionStartPopup.NoMapMessage", "WalkingPopup.Ok")
            : (Icons.HomePlace, "SessionStartPopup.HarbourTitle", "SessionStartPopup.HarbourMessage", "WalkingPopup.Ok");
        var button = Localized(Button(""), closeId).Does(popup.OnCloseClicked).TestId(UIElements.SessionStartPopup.Action.OK).Out(out UiButton close);
        canvas.Add(Dimmer());
        canvas.Add(Dialog(Icon(icon, 130, Colors.Lantern), out var title, out var message, homecoming == null ? [button] : [News(popup), button]));
        Localized(title.Owner, titleId);
        if (homecoming != null)
        {
            message.Text = homecoming.Greeting;
            message.Owner.Active = homecoming.Greeting.Length > 0;
        }
        else if (goal.Length > 0)
            message.Text = $"{Localization.Instance.GetText("Storyline.Next")} {goal}";
        else
            Localized(message.Owner, messageId);
        popup.CloseButton = close;
        return popup;
    }

    private static UiNode News(SessionStartPopup popup)
    {
        var node = new UiNode("News")
        {
            ViewModel(out HomecomingViewModel vm).Out(out var controller),
            new UiColumn(),
            Column(14).BindList(() => vm.News, news => Row(news)),
        };
        popup.Controller = controller;
        return node;
    }

    private static UiNode Row(Homecoming news) => new UiNode("Row")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(36, 16) },
        new UiRow { Padding = new Padding(28, 0, 24, 0), Spacing = 24, Align = At.Left, Stretch = false },
        new UiButton(),
        new UiNode("Signs")
        {
            Sign(Icons.Safehouse, HomecomingKind.Safehouse),
            Sign(Icons.Cup, HomecomingKind.Cup),
            Sign(Icons.FairToken, HomecomingKind.Fair),
            Sign(Icons.Quests, HomecomingKind.Quests),
            Sign(Icons.Board, HomecomingKind.Board),
            Sign(Icons.Gift, HomecomingKind.Gift),
            Sign(Icons.Story, HomecomingKind.Story),
        }.Size(64, 64).BindActiveChild(() => news.Kind),
        Column(2,
            Shrinking(Text("", Lettering.Heading with { Size = 42 }).Size(0, 50), 28).BindValue(() => news.Title),
            Shrinking(Text("", Lettering.Body with { Size = 30 }, Colors.Ash).Size(0, 38), 22).BindValue(() => news.Detail)).Grow(),
        Icon(Icons.Next, 36, Colors.Ash),
    }.Size(0, 124).BindClick("Go").Rising();

    private static UiNode Sign(VectorIcon icon, HomecomingKind kind) => Icon(icon, 60, Colors.Mere).Named(kind.ToString());
}
