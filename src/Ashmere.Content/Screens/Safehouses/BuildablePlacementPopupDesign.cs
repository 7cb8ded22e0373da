namespace Ashmere.Content.Screens;

using Ashmere.Map;
using Ashmere.Model;
using static Ashmere.Content.Kit;

public sealed class BuildablePlacementPopupDesign : PopupDesign<BuildablePlacementPopup>
{
    private const float ButtonHeight = 144, PictureSize = 190;

    protected override BuildablePlacementPopup Design(UiNode canvas)
    {
        var sheet = Sheet(36,
            Row(14,
                new UiNode("Plan") { Picture(null).Size(PictureSize, PictureSize).Anchor(At.Middle, -6, 8).Out(out UiImage picture) }.Size(PictureSize - 24, 124),
                Column(8,
                    Text("", Lettering.Title with { Size = 76 }).Out(out UiText title),
                    Text("", Lettering.Body with { Size = 34 }, Colors.Ash, wrap: true).Out(out UiText hint)).Grow()),
            Row(22,
                IconButton(Icons.Back).Size(150, ButtonHeight).Named("BackButton").Out(out var back),
                Button("", icon: Icons.Safehouse, large: true).Size(0, ButtonHeight).Grow().Named("BuildButton").Out(out var build)));
        back.Get<UiShape>()!.Color = Colors.Sand;
        var label = build.Find("Label")!.Get<UiText>()!;
        label.FontSize = 68;
        var warning = new UiNode("Warning")
        {
            new UiShape { Color = Colors.Rot, Corners = new Corners(44, 20), Shadow = LargeShadow, TakesInput = false },
            new UiRow { Padding = new Padding(34, 0, 44, 0), Spacing = 20, Align = At.Middle },
            new SizeFitter { Width = true },
            new PopIn(),
            Icon(Icons.Safehouse, 62, Colors.White).Out(out UiImage warningIcon),
            Text("", Lettering.Heading, Colors.White).Out(out UiText reason),
        }.Size(0, 116).Anchor(At.Top, At.Bottom, 0, 40).Free();
        sheet.Add(warning);
        canvas.Add(sheet);
        return new BuildablePlacementPopup
        {
            BuildButton = build.Get<UiButton>()!,
            BackButton = back.Get<UiButton>()!,
            TextTitle = title,
            TextHint = hint,
            ButtonLabel = label,
            Picture = picture,
            KindIcons = [build.Find("Icon")!.Get<UiImage>()!, warningIcon],
            WarningInfo = warning,
            TextUnableToBuild = reason,
            BuildablePlacementPopupItems = [Words(ItemType.Blueprint, "Safehouse"), Words(ItemType.Bait, "Bait"), Words(ItemType.RallyFlag, "RallyFlag")],
        };
    }

    private static BuildablePlacementPopupItem Words(ItemType type, string kind) => new()
    {
        PopupItemType = type,
        titleLocalization = $"BuildablePlacementPopup.Title.{kind}",
        HintTextId = $"BuildablePlacementPopup.Hint.{kind}",
        ButtonTextId = $"BuildablePlacementPopup.Build.{kind}",
        warningLocalization = $"BuildablePlacementPopup.TooClose.{kind}",
    };

    protected override void Preview(BuildablePlacementPopup popup) => popup.Initialize(
        new BuildablePlacementController(new ItemModel { Id = "SafehouseHeroToken", Amount = 1 }), PreviewGame.Current.Player.Player, null, null, null);
}
