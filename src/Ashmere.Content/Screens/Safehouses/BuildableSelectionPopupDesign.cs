namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class BuildableSelectionPopupDesign : PopupDesign<BuildableSelectionPopup>
{
    protected override BuildableSelectionPopup Design(UiNode canvas)
    {
        var popup = new BuildableSelectionPopup();
        canvas.Add(Shelf(Sheet(24, new UiNode("Buildables")
        {
            ViewModel(out BuildableSelectionViewModel vm).Out(out var controller),
            new UiColumn { Spacing = 24 },
            Row(16, Localized(Text("", Lettering.Title), "BuildableSelectionPopup.Title").Grow(), IconButton(Icons.Close).Named("CloseButton").BindClick("Close")),
            Column(14).BindList(() => vm.Buildables, Buildable),
            Row(16, Icon(Icons.Info, 44, Colors.Mere), Localized(Text("", Lettering.Body, wrap: true).Grow(), "BuildableSelectionPopup.Plans")).BindActive(() => vm.LacksPlans),
        })));
        popup.Controller = controller;
        return popup;
    }

    private static UiNode Buildable(BuildableSelectionViewModel.BuildableItemViewModel row)
    {
        var build = SmallButton("", icon: Icons.Safehouse).Named("Choose").LessonItem(() => row.Id).BindText("BuildableSelectionPopup.Build", () => row.BuildingCost)
            .BindClick("SelectBuildable").BindInteractable(() => row.EnoughTokens);
        build.Find("Icon")!.BindImage(() => row.BuildableCurrencyIcon).BindActive(() => row.HasBuildableCurrencyIcon);
        return Line(row, build);
    }

    private static UiNode Line(BuildableSelectionViewModel.BuildableItemViewModel row, UiNode build) => new UiNode("Buildable")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(36, 16) },
        new UiRow { Padding = new Padding(18, 14, 24, 14), Spacing = 20 },
        Picture(null).Size(150, 150).BindImage(() => row.Icon),
        Column(4,
            Row(12, Icon(Icons.Safehouse, 40, Colors.Mere).BindImage(() => row.RewardIcon), Text("", Lettering.Subheading).BindKey(() => row.Id, "{0}.Name").Grow()),
            Text("", Lettering.Small, Colors.Ash, wrap: true).BindKey(() => row.Id, "{0}.Description"),
            Row(16,
                Text("", Lettering.Label, Colors.Mere).BindText("BuildableSelectionPopup.YouHave", () => row.TokensAvailable),
                Text("", Lettering.Label).BindText("BuildableSelectionPopup.Waits", () => row.Survivors).BindActive(() => row.Waits),
                Text("", Lettering.Label).BindText("BuildableSelectionPopup.Strength", () => row.Strength).BindActive(() => row.Deployable))).Grow(),
        Localized(SmallButton(""), "BuildableSelectionPopup.HangUp").Named("HangUp").BindActive(() => row.Deployable).BindClick("SelectBuildable")
            .BindInteractable(() => row.EnoughDeployables),
        build.BindActive(() => row.Deployable, negate: true),
    }.Rising();

    protected override void Preview(BuildableSelectionPopup popup) =>
        popup.Initialize(PreviewGame.Current.Player, StoryManager.Instance.MapController, PreviewGame.Current.Pipeline, ItemType.Blueprint);
}
