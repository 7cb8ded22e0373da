namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Three pictures below each other, and a line to each.</summary>
public sealed class SimpleTutorialPopupDesign : PopupDesign<SimpleTutorialPopup>
{
    private const float Gap = 16, Margin = 24;

    protected override SimpleTutorialPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer(0.78f));
        var panel = new UiNode("Panel") { new DialogEntrance(), Shape(Colors.Bone, new Corners(140, 44), shadow: LargeShadow).Fill() }
            .Size(960, 1728).Anchor(At.Middle);
        panel.Add(Card(SimpleTutorialType.Flare, LessonStages.LightFlare(), LessonStages.SeeFlare(), LessonStages.MeetAtFlag()));
        panel.Add(Card(SimpleTutorialType.Bait, LessonStages.HangBait(), LessonStages.HearBait(), LessonStages.HoldBait()));
        // Comes after the third picture.
        panel.Add(Localized(Button("", large: true).Size(0, 136).Bottom(136, 36, Margin + 12).Rising().Out(out UiButton close), "SimpleTutorialPopup.Close"));
        canvas.Add(panel);
        return new SimpleTutorialPopup { CloseButton = close };
    }

    protected override void Preview(SimpleTutorialPopup popup) => popup.Init(SimpleTutorialType.Flare);

    private static UiNode Card(SimpleTutorialType type, params ReadOnlySpan<UiNode> pictures)
    {
        var card = new UiNode($"{type}") { new SimpleTutorialController { TutorialType = type } }.Fill(Margin);
        for (var i = 0; i < pictures.Length; i++)
        {
            pictures[i].Get<UiImage>()!.Corners = i == 0 ? new Corners(118, 28) : 28;
            card.Add(new UiNode($"Picture{i + 1}")
            {
                pictures[i].Fill(),
                // No longer than the picture, whatever the language.
                Row(0, new UiNode("Line")
                {
                    new UiShape { Color = Colors.Bone, Corners = new Corners(0, 44, 0, 0), TakesInput = false },
                    new UiRow { Padding = new Padding(24, 8, 40, 0), Spacing = 20, Align = At.Middle },
                    new UiNode("Number")
                    {
                        new UiShape { Color = Colors.Ember, Corners = new Corners(33, 12), TakesInput = false },
                        Text($"{i + 1}", Lettering.Heading with { Size = 48 }, align: At.Middle).Fill(),
                    }.Size(66, 74),
                    Localized(Text("", Lettering.Heading), $"SimpleTutorialPopup.{type}{i + 1}"),
                }.Size(0, 104)).Bottom(104),
            }.Top(LessonStages.Height, i * (LessonStages.Height + Gap)).Rising());
        }

        return card;
    }
}
