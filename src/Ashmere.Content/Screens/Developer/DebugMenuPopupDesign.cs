using Ashmere.Client.Services;
using Korvane.Engine;
using Korvane.Sdk.DebugMenu;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

/// <summary>Lies over everything, also over errors. Its words are for developers and stay English.</summary>
public sealed class DebugMenuPopupDesign : SceneDesign
{
    private const float c_topRoom = 90;

    public override IEnumerable<SceneObject> Build()
    {
        var popup = new DebugMenuPopup();
        UiNode page = new UiNode("Page")
        {
            new UiColumn { Padding = new Padding(PageMargin, c_topRoom, PageMargin, PageMargin), Spacing = 24 },
            Row(20,
                Column(4,
                    Text("", Lettering.Title, Colors.Bone).Out(out UiText name),
                    Text("", Lettering.Small, Colors.Mist).Out(out UiText version)).Grow().Named("MainMenuHeader").Out(out UiNode mainHeader),
                Text("", Lettering.Title, Colors.Bone).Grow().Named("SubMenuHeader").Out(out UiNode subHeader),
                IconButton(Icons.Back, dark: true).Does(popup.CloseMenu).Named("BackButton").Out(out UiNode back),
                IconButton(Icons.Close, dark: true).Does(popup.CloseMenu).Named("CloseButton").Out(out UiNode close)),
            Scroll(Column(16).Named("Commands").Out(out UiNode content)).Grow(),
            Column(4,
                Text("", Lettering.Subheading, Colors.Bone).Out(out UiText build),
                Text("", Lettering.Small, Colors.Mist, wrap: true).Out(out UiText info)).With(new DebugMenuHeader { Title = build, Info = info }),
        }.Fill();
        page.Add(new DebugMenuInfoFetcher { ApplicationNameText = name, VersionNumberText = version });
        content.Add(SmallButton("", ButtonKind.Second).Named("MenuItemTemplate").Out(out UiNode submenu));
        content.Add(SmallButton("", ButtonKind.Third).Named("ButtonTemplate").Out(out UiNode button));
        content.Add(Text("", Lettering.Body, Colors.Bone).Named("LabelTemplate").Out(out UiNode label));
        content.Add(BuildInput().Out(out DebugMenuInput input));
        (popup.MainMenuHeader, popup.SubMenuHeader, popup.BackButton, popup.CloseButton) = (mainHeader, subHeader, back, close);
        (popup.MenuItemTemplate, popup.ButtonTemplate, popup.LabelTemplate, popup.InputTemplate, popup.ContentRoot) = (submenu, button, label, input, content);
        return
        [
            new UiNode("DebugMenuPopup")
            {
                popup,
                new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Overlay, SortingOrder = 1100 }, new UiNode("Ground") { new UiShape { Color = Colors.Ink } }.Fill().Beyond(), page },
            },
        ];
    }

    private static UiNode BuildInput()
    {
        UiNode typed = Field(Input("")), chosen = Field(Dropdown());
        typed.Active = chosen.Active = false;
        UiNode row = new UiNode("InputTemplate")
        {
            new UiShape { Color = Colors.Slate, Corners = 24 },
            new UiColumn { Padding = 24, Spacing = 16 },
            Text("", Lettering.Subheading, Colors.Bone).Out(out UiText title),
            Column(16, typed, chosen).Out(out UiNode fields),
            SmallButton("OK", ButtonKind.Third).Out(out UiNode action),
        };
        row.Add(new DebugMenuInput { StringInputField = typed, EnumInputField = chosen, InputFieldRoot = fields, Label = title, ActionButton = action.Get<UiButton>()! });
        return row;
    }

    private static UiNode Field(UiNode control) =>
        Row(16, Text("", Lettering.Body, Colors.Mist).Size(280, 0).Named("Label"), control.Grow()).Named("Field");
}
