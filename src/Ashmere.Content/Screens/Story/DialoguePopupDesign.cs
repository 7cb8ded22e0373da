namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using static Ashmere.Content.Kit;

/// <summary>Words below a stage, and a way past them.</summary>
public sealed class DialoguePopupDesign : PopupDesign<DialoguePopup>
{
    private const float Ring = 8;

    protected override UISoundType Sound => UISoundType.None;

    protected override DialoguePopup Design(UiNode canvas)
    {
        canvas.Add(new UiNode("Shade")
        {
            Shade(0.36f, 0).Top(230).Beyond(),
            Shade(0, 0.9f).Bottom(653, 192).Beyond(),
            Shade(0.9f, 0.9f).Bottom(192).Beyond(),
        }.Fill());
        // Wherever the player taps, he has read it.
        var box = new UiNode("Box")
        {
            new PressedBy { Keys = [Key.Enter, Key.Space] },
            new UiNode("Anywhere") { new UiHitArea() }.Fill(-4000),
            Shape(Colors.Bone, new Corners(64, 24), shadow: LargeShadow).Fill(),
            Text("", Lettering.Body with { Font = Fonts.Text(500), Size = 46, LineHeight = 1.36f, Spacing = -0.01f }, align: At.UpperLeft, wrap: true)
                .Fill(56, 82, 90, 56).Named("Message").Out(out UiText message),
            new UiNode("CharacterName")
            {
                new UiRow { Padding = new Padding(40, 0, 40, 4), Align = At.Middle },
                Shape(Colors.Bone, new Corners(36 + Ring, 16 + Ring)).Fill(-Ring).Free(),
                Shape(Colors.Ink, new Corners(36, 16)).Fill().Free(),
                Text("", Lettering.Heading with { Size = 58 }, Colors.Bone),
            }.Size(0, 96).Anchor(At.UpperLeft, 40, 46).Fit(height: false),
            new UiNode("On") { Icon(Icons.Down, 52, Colors.EmberFoot).With(new Bobbing()) }.Size(52, 52).Anchor(At.LowerRight, -40, 20),
        }.Bottom(404, 56, 40).Rising();
        message.MinFontSize = 34;
        canvas.Add(box);
        canvas.Add(Shape(Colors.Ink.WithAlpha(0)).Fill().Beyond().Named("Fade").Out(out UiShape fade));
        fade.TakesInput = false;
        var skip = DarkButton("", Icons.Skip).Anchor(At.UpperRight, -28, -28).Fit(height: false);
        canvas.Add(Localized(skip, "DialoguePopup.Skip"));
        return new DialoguePopup { SortOnTopDepth = true, MessageBox = box.Add(new DialogueMessageBox()), Fade = fade, Skip = skip.Get<UiButton>()! };
    }

    protected override void Preview(DialoguePopup popup)
    {
        popup.Initialize(() => true);
        popup.MessageBox.Show("Dagny", "I'm Dagny, from the lighthouse. I have signalled to you for three nights.", autoClose: false);
    }

    private static UiNode Shade(float above, float below)
    {
        var shade = Shape(Colors.Ink.WithAlpha(above), lower: Colors.Ink.WithAlpha(below));
        shade.Get<UiShape>()!.TakesInput = false;
        return shade;
    }
}
