namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

/// <summary>What a quest or a milestone will bring, side by side. A tap tells its name.</summary>
internal static class ComingRewards
{
    /// <param name="size">That of a chest; single things are smaller.</param>
    /// <param name="ink">Of the amounts; null for that of bright sheets.</param>
    /// <param name="share">How wide a single thing is, compared with a chest.</param>
    /// <param name="beside">Amounts stand to the right, and not below.</param>
    /// <param name="path">Written by the compiler.</param>
    public static UiNode Row(
        Func<List<QuestsAndBattlePassRewardItemViewModel>> rewards, float size, Color? ink = null, float share = 0.4f, bool beside = false,
        [CallerArgumentExpression(nameof(rewards))] string path = "") =>
        new UiNode("Rewards") { new UiRow { Spacing = 8, Align = At.Middle }, new UiGroup() }.BindList(rewards, reward => new UiNode("Reward")
        {
            new UiHitArea(),
            new UiRow(),
            Picture(null).Size(size, size).BindImage(() => reward.Middle).BindActive(() => reward.IsChest),
            Thing(reward, size * share, ink ?? Colors.Ink, beside).BindActive(() => reward.IsChest, negate: true),
        }.BindClick("OnRewardItemClicked"), path: path);

    private static UiNode Thing(QuestsAndBattlePassRewardItemViewModel reward, float width, Color ink, bool beside)
    {
        var face = new UiNode("Face")
        {
            // Who is on a card fills its frame.
            new UiNode("Middle") { new UiImage { TakesInput = false } }.Fill(6).BindImage(() => reward.Middle)
                .Bind(() => reward.IsCard, (UiImage image, bool isCard) => (image.Covers, image.KeepProportions) = (isCard, !isCard)),
            Picture(null).Fill().BindImage(() => reward.Front),
        }.Size(width, width * 1.4f);
        return beside
            ? Kit.Row(12, face, Text("", Lettering.Number with { Size = 44 }, ink).BindAmount(() => reward.Amount))
            : Column(4, face, Text("", Lettering.Number with { Size = 30 }, ink, At.Middle).BindAmount(() => reward.Amount)).Size(width, 0);
    }
}
