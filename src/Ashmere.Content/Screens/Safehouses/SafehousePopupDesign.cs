using Ashmere.Model;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class SafehousePopupDesign : PopupDesign<SafehousePopup>
{
    protected override SafehousePopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer(0.1f));
        canvas.Add(Sheet(24, new UiNode("Safehouse")
        {
            ViewModel(out SafehouseViewModel vm).Out(out var controller),
            new UiColumn { Spacing = 24 },
            Row(22,
                Picture(null).Size(170, 170).BindImage(() => vm.Picture),
                Column(4,
                    Text("", Lettering.Title).BindKey(() => vm.SafehouseItemId, "{0}.Name"),
                    Text("", Lettering.Subheading, Colors.Mere).BindValue(() => vm.Level),
                    Text("", Lettering.Body, Colors.Ash, wrap: true).BindValue(() => vm.EvacuationTimer)).Grow(),
                IconButton(Icons.Close).Named("CloseButton").BindClick("Close")),
            new UiNode("Bar") { new UiShape { Color = Colors.Line, Corners = 14 }, Shape(Colors.Mere, 14).Fill().BindFill(() => vm.PopulationSlider) }.Size(0, 28),
            Text("", Lettering.Body, wrap: true).BindValue(() => vm.Population),
            Text("", Lettering.Subheading).BindValue(() => vm.SurvivorAmount),
            Button("", icon: Icons.Survivor, large: true).Named("LeaveButton").LessonTarget(HighlightTarget.LeaveRescueesButton).BindValue(() => vm.DropOff).BindClick("LeaveRescuees").BindInteractable(() => vm.IsDropOffActive),
        }));
        return new SafehousePopup { Controller = controller };
    }

    protected override void Preview(SafehousePopup popup) => popup.Initialize(
        new SafehouseModel { Id = "1", ItemId = "SafehouseHeroToken", Level = 4, RescueeCountAtCurrentLevel = 9, EvacuationStartedTime = PreviewGame.Current.Pipeline.Time },
        null, PreviewGame.Current.Player.Player, default, PreviewGame.Current.Pipeline);
}
