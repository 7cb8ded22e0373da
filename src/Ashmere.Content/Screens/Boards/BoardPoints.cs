/*
 * Shows how far a guild has come through the boards of a tier: Create sets three shapes in a row
 * and hangs the component on that same node, and each value that BindPoints passes to Tier
 * recolours them by their position among the children.
 */
namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;

/// <summary>A stone for each board of a tier: done, running, or still to come.</summary>
public sealed class BoardPoints : SceneComponent
{
    private const int Boards = 3;

    public Color Done { get; set; }
    public Color Open { get; set; }

    public PopupTierData? Tier
    {
        set
        {
            for (var i = 1; i <= Boards; i++)
            {
                // Boards count from 1, children from 0. With Current at 2 the first stone takes
                // Done, the second the lantern colour, or Done if FillCurrentPoint is set, and the
                // third Open. A null tier leaves all three Open.
                Owner.Transform.Children[i - 1].Owner.Get<UiShape>()!.Color =
                    value == null || i > value.Current ? Open : i < value.Current || value.FillCurrentPoint ? Done : Colors.Lantern;
            }
        }
    }

    public static UiNode Create(float size, Color done, Color open)
    {
        var node = Kit.Row(size * 0.35f).Named("Points");
        for (var i = 0; i < Boards; i++)
            node.AddChild(Kit.Shape(open, new Corners(size / 2, size / 5)).Size(size, size * 1.2f));
        node.Add(new BoardPoints { Done = done, Open = open });
        return node;
    }
}

internal static class BoardPointsBinding
{
    /// <summary>
    /// The path has to be passed on; otherwise the compiler would fill in this method's own
    /// argument, "tier", in place of the caller's lambda.
    /// </summary>
    public static UiNode BindPoints(this UiNode node, Func<PopupTierData> tier, [CallerArgumentExpression(nameof(tier))] string path = "") =>
        node.Bind(tier, (BoardPoints points, PopupTierData data) => points.Tier = data, path);
}
