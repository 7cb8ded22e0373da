/*
 * Shows the ways a view can be bound to a view model, side by side in one panel. The wrapper at
 * the top of the panel supplies the model; the texts below read from it, and the list builds one
 * row for each entry of Items, whose bindings then work on that entry.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Test;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

/// <summary>One of each: a question, a list, a value that changes and a part that comes and goes.</summary>
public sealed class MviTestDialogDesign : SceneDesign
{
    /// <summary>
    /// Lambda bindings are checked by the compiler. Those with a Query string or a click name are
    /// matched by text, so renaming a member there breaks them without a build error.
    /// </summary>
    public override IEnumerable<SceneObject> Build() =>
    [
        new UiNode("Canvas")
        {
            new Canvas(),
            new UiNode("Panel")
            {
                PopupDesign.ViewModel(out ViewModelWrapper<ExampleViewModel> vm),
                new UiShape { Color = Colors.Bone },
                new UiColumn { Padding = new Padding(SheetMargin, 80), Spacing = 14 },
                Text("", Lettering.Title).Bind(new MviValue { Query = "Item.Title" }),
                Text("", Lettering.Body, Colors.Ash).BindValue(() => vm.Item.Wrapper.Item.Title),
                Column(10).BindList(() => vm.Item.Items, item => Row(20,
                    Text("", Lettering.Body).Size(260, 56).BindValue(() => item.Title),
                    Text("", Lettering.Number).Size(90, 0).BindValue(() => item.Amount),
                    Text("", Lettering.Number, Colors.Mere).Grow().Bind(new MviValue { Query = "ChangingValue" }),
                    new UiNode("Highlight") { Icon(Icons.Check, 44) }.Size(44, 44).Bind(new MviSetActive { Query = "DislayHighlight" }),
                    new UiNode("Tap") { Icon(Icons.Info, 44), new UiButton(), new UiHitArea() }.Size(56, 56).BindClick("Tap"))),
            }.Fill(),
        },
    ];
}
