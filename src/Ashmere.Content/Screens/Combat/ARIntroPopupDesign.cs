namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using static Ashmere.Content.Kit;

/// <summary>A phone that looks for the floor, over what the player's own phone sees.</summary>
public sealed class ARIntroPopupDesign : PopupDesign<ARIntroPopup>
{
    protected override UISoundType Sound => UISoundType.None;

    protected override ARIntroPopup Design(UiNode canvas)
    {
        // Whoever is introduced meanwhile stays when it goes.
        var popup = new ARIntroPopup { Additive = true };
        var words = new UiNode("Words")
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(44, 20), TakesInput = false },
            new UiRow { Padding = new Padding(48, 0, 48, 0), Align = At.Middle },
            Localized(Text("", Lettering.Subheading with { Size = 46 }, Colors.Bone, At.Middle, wrap: true), "ARIntroPopup.Search"),
        }.Size(820, 176).Anchor(At.Middle, 0, -400);
        var cancel = Localized(DarkButton("", Icons.Back), "ARIntroPopup.Cancel").Named("CancelButton").Does(popup.OnSwitchModeClicked)
            .Anchor(At.Bottom, 0, 120).Fit(height: false);
        canvas.Add(Phone().Anchor(At.Middle, 0, 150).Out(out var phone));
        canvas.Add(words);
        canvas.Add(cancel);
        (popup.CancelButton, popup.PhoneHand) = (cancel.Get<UiButton>()!, phone);
        return popup;
    }

    protected override void Preview(ARIntroPopup popup) => popup.Init(forceStartAnimator: true, timedCancel: true);

    private static UiNode Phone()
    {
        var phone = new UiNode("PhoneHand")
        {
            new PhoneSway(), new UiGroup { TakesInput = false },
            Finger(Colors.Ember, 190, 200, 0, -330, 30),
            Finger(Colors.Bone, 150, 190, 0, -240, 50),
            new UiNode("Phone")
            {
                new UiShape { Color = Colors.Ink, Corners = 42, Shadow = LargeShadow },
                new UiNode("Screen")
                {
                    Shape(Colors.Slate, 26, lower: Colors.Mere).Fill(),
                    new UiNode("Floor") { new UiShape { Color = Color.Clear, Corners = 60, Border = 12, BorderColor = Colors.Lantern } }.Size(120, 66).Anchor(At.Middle, 0, -80),
                }.Fill(18),
            }.Size(250, 460).Anchor(At.Middle),
        }.Size(420, 700);
        for (var i = 0; i < 4; i++)
            phone.Add(Finger(Colors.Bone, 92, 52, -128, 60 - i * 58, 26));
        phone.Add(Finger(Colors.Bone, 66, 170, 126, -70, 33));
        return phone;
    }

    private static UiNode Finger(Color ink, float width, float height, float right, float up, float round) => new UiNode("Finger")
    {
        new UiShape { Color = ink, Corners = round, Border = 8, BorderColor = Colors.Ink },
    }.Size(width, height).Anchor(At.Middle, right, up);
}
