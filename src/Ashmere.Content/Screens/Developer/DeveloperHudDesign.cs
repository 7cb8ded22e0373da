/*
 * Adds a debug text panel and two round test buttons to the map's canvas and gives the HUD the
 * references it needs to show them. Each starts hidden, and nothing here reveals it.
 */
namespace Ashmere.Content.Screens;

using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

/// <summary>What developers can switch on over the map.</summary>
internal static class DeveloperHudDesign
{
    public static void Build(UiNode canvas, MapHUD hud)
    {
        canvas.Add(new UiNode("DebugInfo")
        {
            PopupDesign.ViewModel(out DebugInfoViewModel vm).Out(out var controller),
            new UiShape { Color = Colors.Plate, Corners = 18, TakesInput = false },
            new UiColumn { Padding = 20 },
            Text("", Lettering.Small, Colors.Bone).BindValue(() => vm.DiminishingReturns),
        }.Fit().Anchor(At.Left, HudMargin).Hidden());
        hud.DebugInfo = controller;
        hud.HumanEnemiesTestButtons.AddRange(
            [Tool(Icons.Raider, 560).Does(hud.OnTestHumanEnemiesClicked).Named("TestRaiders"), Tool(Icons.Play, 670).Does(hud.OnPlaytestClicked).Named("PlaytestRaiders")]);
        // The loop adds whatever the list holds, so a second call for the same HUD would add the
        // earlier buttons again.
        hud.HumanEnemiesTestButtons.ForEach(canvas.Add);
    }

    /// <summary>
    /// The buttons stand at 560 and 670 from the lower edge, so 110 apart.
    /// </summary>
    private static UiNode Tool(VectorIcon icon, float up) => IconButton(icon, dark: true, round: true).Anchor(At.LowerRight, -HudMargin, up).Hidden();
}
