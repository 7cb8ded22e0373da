using Ashmere.UX;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

// How many people are left, and then how long the player can hold out alone.
public sealed partial class CombatHUDDesign
{
    private static UiNode EnemiesLeft(CombatHUDViewModel vm) => new UiNode("EnemiesLeft")
    {
        Plate(Icons.Raider, Colors.Plate, Colors.Rot,
            Text("", Lettering.Title with { Size = 76 }, Colors.Bone).BindValue(() => vm.RaiderCount),
            Text("", Lettering.Subheading, Colors.Bone).BindKey(() => vm.EnemiesLeft)).BindActive(() => vm.HasHumanEnemies),
        Plate(Icons.Timer, Colors.Rot, Colors.Ink, Text("", Lettering.Title with { Size = 76 }, Colors.White).BindValue(() => vm.DeathTimerText)).BindActive(() => vm.ShowDeathTimer),
    }.Anchor(At.Top, 0, -Margin);

    private static UiNode Plate(VectorIcon icon, Color ground, Color sign, params ReadOnlySpan<SceneObject> words)
    {
        UiNode plate = new UiNode("Plate")
        {
            new UiShape { Color = ground, Corners = new Corners(52, 20), TakesInput = false },
            new UiRow { Spacing = 18, Padding = new Padding(12, 0, 34, 0), Align = At.Left },
            new UiNode("Sign")
            {
                new UiShape { Color = sign, Corners = new Corners(40, 14), TakesInput = false },
                Icon(icon, 56, Colors.White).Anchor(At.Middle),
            }.Size(80, 80),
        };
        foreach (SceneObject word in words)
            plate.AddChild(word);
        return plate.Size(0, Height).Anchor(At.Top).Fit(height: false);
    }
}
