/*
 * Lays out a chest's picture beside a title, a content text and an amount, all still empty, and
 * hands them to a `TierRewardInfo` on the same node.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>What a chest holds, for `BindReward`.</summary>
internal static class RewardBox
{
    public static UiNode Create()
    {
        // The chest stands free of the row, so the row's left padding keeps its room: 8 + 244 + 16
        // = 268.
        var node = new UiNode("Reward")
        {
            new UiShape { Corners = new Corners(66, 22), TakesInput = false },
            new UiRow { Padding = new Padding(268, 0, 44, 0), Spacing = 16 },
            Picture(null).Size(244, 244).Anchor(At.LowerLeft, 8, 10).Free().Out(out UiImage chest),
            Column(6,
                Text("", Lettering.Number, Colors.Ash).Out(out UiText title),
                Text("", Lettering.Heading, wrap: true).Out(out UiText content)).Grow(),
            Text("", Lettering.Title with { Size = 84 }).Out(out UiText amount),
            new UiNode("Kind") { new UiImage().Out(out var kind) }.Free().Hidden(),
        }.Size(0, 236);
        node.Add(new TierRewardInfo { ProductIcon = kind, ProductDescription = content, AmountText = amount, Title = title, GachaImage = chest });
        return node;
    }
}
