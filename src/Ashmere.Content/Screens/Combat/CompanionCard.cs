using Ashmere.Combat;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

/// <summary>Face and health of somebody who fights beside the player, and soup for him when he needs it.</summary>
internal static class CompanionCard
{
    private const float Width = 176, Height = 206, Edge = 7, Foot = 46;

    public static CombatHeroHUD Create(string spawnId, bool isLeft, float margin, float up, out UiNode node)
    {
        CombatHeroHUDViewModel vm = null!;
        UiNode face = new UiNode("Face")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(Width / 2, 28), Shadow = SmallShadow, TakesInput = false },
            new UiNode("Ground") { new UiShape { Corners = new Corners(Width / 2 - Edge, 8), TakesInput = false } }
                .Fill(Edge, Edge, Edge, Foot).Bind(() => vm.Rarity, (UiShape shape, int rarity) => Paint(shape, rarity)),
            Picture(null, new Corners(0, 8)).Span(At.LowerLeft, At.LowerRight, Edge, -Foot - (Width - 2 * Edge), Edge, Foot).BindImage(() => vm.Portrait),
            FightLabels.CreateHealthBar(Width - 28, 20, 0, Colors.Moss, Colors.Bone.WithAlpha(0.22f)).Anchor(At.Bottom, 0, 14).Out(out UiNode bar),
        }.Size(Width, Height);
        UiNode heal = Button("", ButtonKind.Third, Icons.Heal).BindClick("Heal").BindActive(() => vm.ShowHealButton);
        (heal.Get<UiShape>()!.Color, heal.Get<UiShape>()!.FootingColor) = (Colors.Moss, Colors.MossFoot);
        heal.Find("Label")!.BindValue(() => vm.HealItemCount);
        node = new UiNode(spawnId)
        {
            new MviController().Out(out MviController controller),
            new UiRow { Spacing = 16, Align = isLeft ? At.LowerLeft : At.LowerRight },
            isLeft ? face : heal,
            isLeft ? heal : face,
        }.Size(0, Height).Anchor(isLeft ? At.LowerLeft : At.LowerRight, isLeft ? margin : -margin, up).Fit(height: false);
        CombatHeroHUD card = node.Add(new CombatHeroHUD
        {
            SpawnId = spawnId, Controller = controller, HealthBar = bar.Get<CombatHealthBar>()!, HiddenOffset = new(isLeft ? -Width - 2 * margin : Width + 2 * margin, 0),
        });
        face.BindActive(() => vm.ShowHeroHUD);
        return card;
    }

    private static void Paint(UiShape shape, int rarity)
    {
        RarityColors colors = RarityColors.Of(rarity);
        (shape.Color, shape.LowerColor) = (colors.Top, colors.Bottom);
    }
}
