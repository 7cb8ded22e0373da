namespace Ashmere.Content.Screens;

using Korvane.Sdk.DebugMenu;
using static Ashmere.Content.Kit;

/// <summary>Lies over everything, also over errors. Its words are for developers and stay English.</summary>
public sealed class DebugMenuPopupDesign : SceneDesign
{
    private const float TopRoom = 90;

    public override IEnumerable<SceneObject> Build()
    {
        var popup = new DebugMenuPopup();
        var page = new UiNode("Page")
        {
            new UiColumn { Padding = new Padding(PageMargin, TopRoom, PageMargin, PageMargin), Spacing = 24 },
            Row(20,
                Column(4,
                    Text("", Lettering.Title, Colors.Bone).Out(out UiText name),
                    Text("", Lettering.Small, Colors.Mist).Out(out UiText version)).Grow().Named("MainMenuHeader").Out(out var mainHeader),
                Text("", Lettering.Title, Colors.Bone).Grow().Named("SubMenuHeader").Out(out var subHeader),
                IconButton(Icons.Back, dark: true).Does(popup.CloseMenu).Named("BackButton").Out(out var back),
                IconButton(Icons.Close, dark: true).Does(popup.CloseMenu).Named("CloseButton").Out(out var close)),
            Scroll(Column(16).Named("Commands").Out(out var content)).Grow(),
            Column(4,
                Text("", Lettering.Subheading, Colors.Bone).Out(out UiText build),
                Text("", Lettering.Small, Colors.Mist, wrap: true).Out(out UiText info)).With(new DebugMenuHeader { Title = build, Info = info }),
        }.Fill();
        page.Add(new DebugMenuInfoFetcher { ApplicationNameText = name, VersionNumberText = version });
        content.Add(SmallButton("", ButtonKind.Second).Named("MenuItemTemplate").Out(out var submenu));
        content.Add(SmallButton("", ButtonKind.Third).Named("ButtonTemplate").Out(out var button));
        content.Add(Text("", Lettering.Body, Colors.Bone).Named("LabelTemplate").Out(out var label));
        content.Add(BuildInput().Out(out DebugMenuInput input));
        (popup.MainMenuHeader, popup.SubMenuHeader, popup.BackButton, popup.CloseButton) = (mainHeader, subHeader, back, close);
        (popup.MenuItemTemplate, popup.ButtonTemplate, popup.LabelTemplate, popup.InputTemplate, popup.ContentRoot) = (submenu, button, label, input, content);
        return
        [
            new UiNode("DebugMenuPopup")
            {
                popup,
                new UiNode("Canvas")
                {
                    new Canvas { Mode = CanvasMode.Overlay, SortingOrder = 1100 },
                    new UiNode("Ground") { new UiShape { Color = Colors.Ink } }.Fill().Beyond(),
                    page
                },
            },
        ];
    }

    private static UiNode BuildInput()
    {
        UiNode typed = Field(Input("")), chosen = Field(Dropdown());
        typed.Active = chosen.Active = false;
        var row = new UiNode("InputTemplate")
        {
            new UiShape { Color = Colors.Slate, Corners = 24 },
            new UiColumn { Padding = 24, Spacing = 16 },
            Text("", Lettering.Subheading, Colors.Bone).Out(out UiText title),
            Column(16, typed, chosen).Out(out var fields),
            SmallButton("OK", ButtonKind.Third).Out(out var action),
        };
        row.Add(new DebugMenuInput { StringInputField = typed, EnumInputField = chosen, InputFieldRoot = fields, Label = title, ActionButton = action.Get<UiButton>()! });
        return row;
    }

    private static UiNode Field(UiNode control) =>
        Row(16, Text("", Lettering.Body, Colors.Mist).Size(280, 0).Named("Label"), control.Grow()).Named("Field");
}
