/*
 * Builds the templates for the messages that slide into the feeds: each public method makes a tree
 * of nodes and a message component that knows the texts, sliders and buttons to be filled later.
 * Bubble, TaskCard, Track, Progress and SpeakerOf make the parts that several templates share.
 * Every template ends in Finish, which docks the node, adds the message and passes taps to it. The
 * lesson templates get there through Lead, which first adds a catcher for taps beside the words.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>How messages look. Their feeds make copies of these.</summary>
public static class FeedSkins
{
    private const float Pointed = 56;

    /// <summary>Something in passing: an icon and a line.</summary>
    public static DefaultMessage Note(VectorIcon icon, bool stackable = true)
    {
        var node = new UiNode("Note")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(26, 12) },
            new UiRow { Padding = new Padding(28, 22, 28, 22), Spacing = 18 },
            Icon(icon, 56, Colors.Lantern).Out(out var badge),
            Text("", Lettering.Number with { LineHeight = 1.2f }, Colors.Bone, wrap: true).Grow().Out(out var text),
        };
        return Finish(node, new DefaultMessage { BodyText = text.Get<UiText>()!, Badge = badge, Stackable = stackable });
    }

    /// <summary>A far mission, with the faces of all who may wait there.</summary>
    public static MissionOutOfReachMessage OutOfReach()
    {
        const float face = 84;
        var faces = Row(14).Named("Faces");
        // Starts at 1, so the first RotlingType gets no face: an enum of five values gives four
        // faces. The count comes from the enum, so a new type gets its place by itself. The
        // pictures are empty here.
        for (var i = 1; i < Enum.GetValues<RotlingType>().Length; i++)
        {
            faces.AddChild(new UiNode("Face")
            {
                new UiShape { Color = Colors.Slate, LowerColor = Color.Hex("#6C8874"), Corners = new Corners(face / 2, 16), TakesInput = false },
                Picture(null, new Corners(0, 16)).Fill(),
            }.Size(face, face));
        }

        var node = new UiNode("OutOfReach")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(26, 12) },
            new UiColumn { Padding = new Padding(28, 22, 28, 22), Spacing = 14 },
            Row(
                18, Icon(Icons.Info, 56, Colors.Lantern).Out(out var badge),
                Text("", Lettering.Number with { LineHeight = 1.2f }, Colors.Bone, wrap: true).Grow().Out(out var text)),
            faces,
        };
        // The message gets the row itself, so the faces must remain its direct children in the
        // order of the enum.
        return Finish(node, new MissionOutOfReachMessage { BodyText = text.Get<UiText>()!, Badge = badge, RotlingsListRoot = faces });
    }

    /// <summary>What somebody says in a lesson.</summary>
    public static DefaultMessage Prompt()
    {
        var node = Bubble(out var text, out var description, out var arrow);
        // SpeakerOf runs while the message is being made, so the plate is in the bubble before
        // Lead adds its catcher on top.
        return Lead(node, new DefaultMessage { BodyText = text, BodyTextDescription = description, ProceedArrow = arrow, SpeakerPlate = SpeakerOf(node) });
    }

    /// <summary>The same over the head of the one who speaks.</summary>
    public static HeroOnSceneMessage Pointing()
    {
        var node = Bubble(out var text, out var description, out var arrow);
        // A square of 56 turned by 45 degrees measures about 79 from corner to corner. Its middle
        // lies 4 above the bubble's lower edge, so a tip of some 35 shows below, and the upper
        // part vanishes in the bubble because both are Bone. Free keeps the column from giving it
        // a row of its own.
        var pointer = Shape(Colors.Bone, 10).Size(Pointed, Pointed).Anchor(At.LowerLeft, At.Middle, 0, 4).Free().Named("Pointer");
        pointer.Transform.LocalAngles = new(0, 0, 45);
        node.AddChild(pointer);
        return Lead(node, new HeroOnSceneMessage
        {
            BodyText = text, BodyTextDescription = description, ProceedArrow = arrow, PointingArrow = pointer, AnchorLimit = 0.09f, Padding = 116,
            SpeakerPlate = SpeakerOf(node)
        });
    }

    /// <summary>Somebody who isn't here.</summary>
    public static TalkingHeadMessage Talking()
    {
        // The wider padding makes room for the portrait, which starts at 56 and is 92 wide: it
        // ends at 148, and 28 remain before the words at 176. Change the three numbers together.
        var node = Bubble(out var text, out var description, out var arrow, left: 176);
        var portrait = new UiNode("Portrait")
        {
            new UiShape { Color = Colors.Mere, Corners = new Corners(46, 18), TakesInput = false },
            new UiNode("Face") { new UiImage { Corners = new Corners(46, 18), TakesInput = false, KeepProportions = true }.Out(out var face) }.Fill(),
        }.Size(92, 92).Anchor(At.UpperLeft, At.UpperLeft, 56, -44).Free();
        node.AddChild(portrait);
        return Lead(node, new TalkingHeadMessage
        {
            BodyText = text, BodyTextDescription = description, ProceedArrow = arrow, PortraitHolder = portrait, Portrait = face, SpeakerPlate = SpeakerOf(node),
        });
    }

    /// <summary>The same in the middle of a fight, where nobody has time to tap words away.</summary>
    public static TalkingHeadMessage Call()
    {
        const float face = 116;
        var node = new UiNode("Call")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(40, 20), Shadow = LargeShadow },
            new UiRow { Padding = new Padding(16, 14, 32, 14), Spacing = 22, Align = At.Left },
            new UiNode("Portrait")
            {
                new UiShape { Color = Colors.Mere, Corners = new Corners(34, 16), TakesInput = false },
                new UiNode("Face") { new UiImage { Corners = new Corners(34, 16), TakesInput = false, KeepProportions = true }.Out(out var picture) }.Fill(),
            }.Size(face, face).Out(out var portrait),
            Text("", Lettering.Body with { Font = Fonts.Text(500), Size = 42 }, wrap: true).Grow().Out(out var text),
        };
        // Goes to Finish and not to Lead, so no catcher covers the fight and taps beside the card
        // stay with the game. There is no arrow, description or speaker's plate here, and those
        // references stay unset.
        return Finish(node, new TalkingHeadMessage { BodyText = text.Get<UiText>()!, PortraitHolder = portrait, Portrait = picture, Interactive = false });
    }

    public static QueryMessage Question()
    {
        // Needs an answer, so it takes the bubble without Lead: no catcher lies over the two
        // buttons, and neither Enter nor Space leads on.
        var node = Bubble(out var text, out var description, out var arrow);
        node.AddChild(Row(20, Button("", ButtonKind.Third).Grow().Out(out var no), Button("").Grow().Out(out var yes)).Size(0, 112));
        // The label is looked for among inactive nodes as well, since the template may not be
        // showing yet. The localizer must sit on the node of the text, not on that of the button.
        no.GetBelow<UiText>(includeInactive: true)!.Owner.Add(new Korvane.Sdk.UX.Globalization.UITextLocalizer { TextId = "GenericConfirmationPopup.No" });
        yes.GetBelow<UiText>(includeInactive: true)!.Owner.Add(new Korvane.Sdk.UX.Globalization.UITextLocalizer { TextId = "GenericConfirmationPopup.Yes" });
        return Finish(node, new QueryMessage
        {
            BodyText = text, BodyTextDescription = description, ProceedArrow = arrow, AcceptButton = yes.Get<UiButton>()!, CancelButton = no.Get<UiButton>()!
        });
    }

    /// <summary>What a fight without end is about.</summary>
    public static DefaultMessage Briefing()
    {
        var node = new UiNode("Briefing")
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(56, 24) },
            // Three lines have room below the edge of the screen.
            new UiColumn { Padding = new Padding(44, 20, 44, 24), Spacing = 4 },
            Text("", Lettering.Title, Colors.Lantern, At.Middle).Out(out var title),
            Text("", Lettering.Body with { Size = 34 }, Colors.Bone, At.Middle, wrap: true).Out(out var text),
        };
        // The title is what the message calls its body, and the longer text is its description.
        // Whoever fills this message must pass the two in that order.
        return Finish(node, new DefaultMessage { BodyText = title.Get<UiText>()!, BodyTextDescription = text.Get<UiText>(), LifeTime = 8, Priority = 200 });
    }

    /// <summary>The score, what it is multiplied by, and the way to the next reward.</summary>
    public static DefaultMessage Score()
    {
        // The track is made ahead of the node because the message needs its slider and the column
        // needs its node.
        var track = Track(out var slider);
        var node = new UiNode("Score")
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(40, 20) },
            new UiColumn { Padding = new Padding(32, 14, 32, 22), Spacing = 8 },
            new UiNode("Numbers")
            {
                new UiRow { Spacing = 18, Align = At.Middle },
                Text("", Lettering.Title with { Size = 72 }, Colors.Bone).Out(out var score),
                Text("", Lettering.Heading, Colors.Lantern).Out(out var multiplier),
            }.Size(0, 76),
            track,
        };
        // The score goes into the body and the multiplier into the description. LifeTime is far
        // longer than the 8 of the briefing, so the score stays while the fight goes on, and
        // OnlyOne and Stackable go together here as in Reloading.
        return Finish(node, new DefaultMessage
        {
            BodyText = score.Get<UiText>()!, BodyTextDescription = multiplier.Get<UiText>(), ProgressSlider = slider, OnlyOne = true, Stackable = true,
            Interactive = false, LifeTime = 600,
        });
    }

    public static DefaultMessage Reloading()
    {
        var node = new UiNode("Reloading")
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(26, 12) },
            new UiColumn { Padding = new Padding(28, 18, 28, 24), Spacing = 12 },
            PopupDesign.Localized(Text("", Lettering.Subheading, Colors.Bone), "CombatHUD.Reloading").Out(out var text),
            Track(out var slider),
        };
        // The words are fixed by their text id, so only the slider has to change while this is
        // shown.
        return Finish(node, new DefaultMessage { BodyText = text.Get<UiText>()!, ProgressSlider = slider, OnlyOne = true, Stackable = true, Interactive = false });
    }

    /// <summary>What the player did for his guild's board, as the board itself shows a task.</summary>
    public static QuestBoardProgressGroupMessage GroupProgress()
    {
        // No extra part: the row of numbers ends with the amount.
        var node = TaskCard(null, out var description, out var amount, out var number, out var gain, out var icon, out var all, out var own);
        return Finish(node, new QuestBoardProgressGroupMessage
        {
            Description = description, CompletionAmount = amount, TaskNumber = number, GainNumber = gain, TaskIcon = icon, GroupProgress = all,
            SoloProgress = own, Stackable = true,
        });
    }

    public static QuestBoardProgressSoloMessage SoloProgress()
    {
        // The player's best is made here and passed in, since only this message has a
        // CompletionBest to hold it. The rest of the card is the same as for the group.
        var best = Row(6, Icon(Icons.Cup, 34, Colors.Mere), Text("", Lettering.Number with { Size = 34 }, Colors.Mere).Out(out UiText bestAmount));
        var node = TaskCard(best, out var description, out var amount, out var number, out var gain, out var icon, out var all, out var own);
        return Finish(node, new QuestBoardProgressSoloMessage
        {
            Description = description, CompletionAmount = amount, TaskNumber = number, GainNumber = gain, TaskIcon = icon, GroupProgress = all,
            SoloProgress = own, Stackable = true,
            CompletionBest = bestAmount,
        });
    }

    /// <summary>
    /// Makes the card for both kinds of progress and hands out each part that a message must fill.
    /// What is passed as more comes last in the row of numbers, behind the amount; null leaves it
    /// out.
    /// </summary>
    private static UiNode TaskCard(
        UiNode? more, out UiText description, out UiText amount, out UiText number, out UiText gain, out UiImage icon, out UiSlider all, out UiSlider own)
    {
        var sign = new UiNode("Sign")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(56, 20), TakesInput = false },
            Icon(Icons.Board, 72, Colors.Bone).Anchor(At.Middle).Out(out icon),
            new UiNode("Number")
            {
                new UiShape { Color = Colors.Lantern, Corners = 12, TakesInput = false }, new UiRow { Padding = new Padding(12, 0, 12, 0) },
                Text("", Lettering.Number with { Size = 32 }).Out(out number),
            }.Fit().Anchor(At.Bottom, At.Middle),
        }.Size(112, 128);
        // Both sliders fill the same bar, and the later one lies on top. With the group at 0.5 and
        // the player at 0.2, the first fifth shows the player's colour and the stretch from there
        // to the middle the group's. Swapped, the group's bar would cover the player's share.
        var bar = new UiNode("Bar")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.2f), Corners = 14, TakesInput = false }, Progress(Colors.Mere, out all),
            Progress(Color.Hex("#E9A52E"), out own)
        }.Size(0, 28).Grow();
        // Only the bar grows, so it takes whatever width the amount and the extra part leave.
        var numbers = Row(16, bar, Text("", Lettering.Title with { Size = 42 }).Out(out amount));
        if (more != null)
            numbers.AddChild(more);
        return new UiNode("Task")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(56, 24), Shadow = LargeShadow },
            new UiRow { Padding = new Padding(36, 30, 40, 40), Spacing = 30 },
            sign,
            Column(16,
                Row(
                    16, Text("", Lettering.Subheading with { Size = 38 }, wrap: true).Grow().Out(out description),
                    Text("", Lettering.Title with { Size = 46 }, Color.Hex("#B8401C")).Out(out gain)),
                numbers).Grow(),
        };
    }

    /// <summary>
    /// Returns the node for the layout and the slider for the message. The slider only shows a
    /// value, since it isn't interactable.
    /// </summary>
    private static UiNode Track(out UiSlider slider)
    {
        var track = new UiNode("Track") { new UiShape { Color = Colors.Bone.WithAlpha(0.24f), Corners = 7, TakesInput = false } }.Size(0, 14);
        track.AddChild(Shape(Colors.Lantern, 7).Fill().Named("Fill").Out(out var fill));
        // The slider moves the rect of the fill, so the fill has to exist before it.
        slider = track.Add(new UiSlider { Fill = fill.Rect(), Interactable = false });
        return track;
    }

    /// <summary>
    /// Has no ground of its own and fills its parent, unlike Track, so that several can lie over
    /// each other in one bar.
    /// </summary>
    private static UiNode Progress(Color ink, out UiSlider slider) => new UiNode("Progress")
    {
        Shape(ink, 14).Fill().Out(out var fill), new UiSlider { Fill = fill.Rect(), Interactable = false }.Out(out slider),
    }.Fill();

    /// <summary>Across the upper edge, as in dialogues.</summary>
    private static UiNode SpeakerOf(UiNode bubble)
    {
        // Of its 60 in height 32 stand above the bubble's edge and 28 reach into it, which the
        // bubble's upper padding of 40 keeps clear of the words. The width follows the name. The
        // ground is a free child, so the row lays out only the text.
        var plate = new UiNode("Speaker")
        {
            new UiRow { Padding = new Padding(24, 0, 24, 4), Align = At.Middle },
            Shape(Colors.Ink, new Corners(24, 10)).Fill().Free(),
            Text("", Lettering.Heading with { Size = 36 }, Colors.Bone),
        }.Size(0, 60).Anchor(At.UpperLeft, 44, 32).Fit(height: false).Free();
        bubble.AddChild(plate);
        return plate;
    }

    /// <summary>
    /// Makes the white bubble of the lessons and questions. The words start at left, which only
    /// Talking widens for its portrait. The arrow is free, so it takes no room in the column and
    /// its place doesn't depend on how long the text is.
    /// </summary>
    private static UiNode Bubble(out UiText text, out UiText description, out UiNode arrow, float left = 56)
    {
        var node = new UiNode("Bubble")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(56, 24), Shadow = LargeShadow },
            new UiColumn { Padding = new Padding(left, 40, 56, 46), Spacing = 16 },
            Text("", Lettering.Body with { Font = Fonts.Text(500), Size = 50 }, wrap: true).Out(out var said),
            Text("", Lettering.Body with { Size = 36 }, Colors.Ash, wrap: true).Out(out var more),
            // On the edge, away from the last word.
            new UiNode("Proceed")
            {
                new UiShape { Color = Colors.Ember, Corners = 36, Border = 6, BorderColor = Colors.Bone, TakesInput = false }, Icon(Icons.Next, 44, Colors.White).Anchor(At.Middle),
            }.Size(72, 72).Anchor(At.LowerRight, At.Middle, -58, 2).Free().Out(out arrow),
        };
        (text, description) = (said.Get<UiText>()!, more.Get<UiText>()!);
        return node;
    }

    /// <summary>A tap anywhere leads on where there is nothing else to do.</summary>
    private static T Lead<T>(UiNode node, T message) where T : DefaultMessage
    {
        // Reaches 4000 beyond each side of the bubble, since as its child it would otherwise be no
        // larger than the bubble itself. Free keeps it out of the column. It starts hidden and is
        // handed to the message as its BackgroundTapDetector, so it is in the way only once it is
        // shown.
        node.AddChild(new UiNode("Anywhere") { new UiHitArea(), new TapBesideWords { Message = message }, new PressedBy { Keys = [Key.Enter, Key.Space] } }
            .Fill(-4000).Free().Hidden().Out(out var anywhere));
        message.BackgroundTapDetector = anywhere;
        // What was said before has faded when the next words come.
        message.FadeInOutTime = message.PrerollSecs = 0.2f;
        // The times are set before the message joins its node in Finish.
        return Finish(node, message);
    }

    /// <summary>
    /// The last step for each template. Returns the message and not the node, which can still be
    /// reached as the message's owner.
    /// </summary>
    private static T Finish<T>(UiNode node, T message) where T : MessageBase
    {
        // Docks the node at the bottom with the width of its parent, while the height follows the
        // content, so long words make a taller message.
        node.Bottom(0).Fit(width: false).Add(message);
        // The button sits on the whole node, so a tap on any part that has no button of its own
        // reaches OnClick. Messages with Interactive set to false get it too.
        node.Add(new UiButton { Clicked = { message.OnClick } });
        return message;
    }
}
