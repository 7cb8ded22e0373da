namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

/// <summary>What a quest or a milestone will bring, side by side. A tap tells its name.</summary>
internal static class ComingRewards
{
    /// <param name="size">That of a chest; single things are smaller.</param>
    /// <param name="ink">Of the amounts; null for that of bright sheets.</param>
    /// <param name="path">Written by the compiler.</param>
    public static UiNode Row(Func<List<QuestsAndBattlePassRewardItemViewModel>> rewards, float size, Color? ink = null, [CallerArgumentExpression(nameof(rewards))] string path = "") =>
        new UiNode("Rewards") { new UiRow { Spacing = 8, Align = At.Middle }, new UiGroup() }.BindList(rewards, reward => new UiNode("Reward")
        {
            new UiHitArea(),
            new UiRow(),
            Picture(null).Size(size, size).BindImage(() => reward.Middle).BindActive(() => reward.IsChest),
            Thing(reward, size, ink ?? Colors.Ink).BindActive(() => reward.IsChest, negate: true),
        }.BindClick("OnRewardItemClicked"), path: path);

    private static UiNode Thing(QuestsAndBattlePassRewardItemViewModel reward, float size, Color ink)
    {
        var width = size * 0.4f;
        return Column(4,
            new UiNode("Face")
            {
                new UiNode("Middle") { new UiImage { KeepProportions = true, TakesInput = false } }.Fill(6).BindImage(() => reward.Middle),
                Picture(null).Fill().BindImage(() => reward.Front),
            }.Size(width, width * 1.4f),
            Text("", Lettering.Number with { Size = 30 }, ink, At.Middle).BindAmount(() => reward.Amount)).Size(width, 0);
    }
}
