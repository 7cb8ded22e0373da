/*
 * Lays out the message feed over the map, with three dimmers behind it and a hidden button for
 * leaving a lesson. Design adds the dimmers first, so that they lie behind the words, and gives
 * their groups to TopFeed together with one skin for each kind of message. Preview posts sample
 * messages to the finished feed.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class MessageFeedPopupDesign : HudDesign<MessageFeedPopup>
{
    protected override MessageFeedPopup Design(UiNode canvas)
    {
        canvas.Get<Canvas>()!.IsComment = true;
        canvas.Add(Dimmer("Dimmer", new(0, 0.7f), new(1, 1), 0.6f, 0, out var normal));
        // The two halves meet in the middle at the same strength: this one runs from 0.8 at the
        // top to 0.6, the next from 0.6 to 0.8 at the foot, so no seam shows.
        canvas.Add(Dimmer("TopHalf", new(0, 0.5f), new(1, 1), 0.8f, 0.6f, out var top));
        canvas.Add(Dimmer("BottomHalf", new(0, 0), new(1, 0.5f), 0.6f, 0.8f, out var bottom));
        // Words stand in the upper third, over the heads of those who speak and between the map's buttons.
        canvas.Add(new UiNode("Feed")
        {
            new TopFeed
            {
                Spacing = 16,
                MaxMessages = 3,
                FeedBackgroundDimmer = normal,
                FeedBackgroundDimmerTopHalf = top,
                FeedBackgroundDimmerBottomHalf = bottom,
                DefaultMessageSkin = FeedSkins.Note(Icons.Info),
                MissionOutOfReachMessageSkin = FeedSkins.OutOfReach(),
                TrafficMessageSkin = FeedSkins.Note(Icons.Timer),
                PromptSkin = FeedSkins.Prompt(),
                TalkingHeadSkin = FeedSkins.Talking(),
                PointingToSceneMessageSkin = FeedSkins.Pointing(),
                QueryMessageSkin = FeedSkins.Question(),
                QuestProgressSoloMessageSkinTemplate = FeedSkins.SoloProgress(),
                QuestProgressGroupMessageSkinTemplate = FeedSkins.GroupProgress(),
            }.Out(out var feed),
        }.Top(460, 132, 132));
        // Between what the player has and what is said.
        var abort = IconButton(Icons.Close).Named("AbortLesson").Anchor(At.UpperRight, -28, -130).Hidden();
        canvas.Add(abort);
        return new MessageFeedPopup { TopFeed = feed, ContextTutorialAbortButton = abort.Get<UiButton>()!, SortOnTopDepth = true };
    }

    protected override void Preview(MessageFeedPopup popup)
    {
        // The value is dropped; the property is read for what its getter does. Keep it ahead of
        // the posts, the first of which uses Ged.Instance.
        _ = PreviewGame.Current;
        // Takes the flavor with the longest list of rotling types, counting a missing list as 0.
        popup.TopFeed.PostOutOfRangeMessage(0, null, null, Ged.Instance.MissionFlavor!.MaxBy(flavor => flavor.RotlingType?.Count ?? 0));
        popup.TopFeed.PostQuestTaskSoloMessage("Alone: hit 60 heads", 38, 51, 60, 6, "15", Icons.Headshot, 0.85f, 0.63f, 0, 0.1f);
        popup.TopFeed.PostQuestTaskGroupMessage("As a guild: stop 110 rotlings with explosions", 44, 110, 12, "12", Icons.Grenade, 0.4f, 0.16f, 0.11f, 0.11f);
        popup.TopFeed.PromptWithArrow("Behind me! Shoot the rotling: tap its head.", 0.24f, "", useProceedArrow: false, disableDimmer: false, MessageType.Prompt);
    }

    /// <summary>
    /// Builds a shade between two corners given as fractions of the canvas, with y counted upwards:
    /// 0.7 to 1 is the top 30 percent. The group starts at alpha 0, so the shade stays unseen until
    /// someone raises that alpha, and it lets touches through.
    /// </summary>
    private static UiNode Dimmer(string name, System.Numerics.Vector2 from, System.Numerics.Vector2 to, float upper, float lower, out UiGroup group) => new UiNode(name)
    {
        new UiGroup { TakesInput = false, Alpha = 0 }.Out(out group),
        Shape(Colors.Ink.WithAlpha(upper), lower: Colors.Ink.WithAlpha(lower)).Span(from, to),
    }.Fill().Beyond();
}
