namespace Ashmere.Content.Screens;

/// <summary>Sets those who wait for the player up side by side, shoulder to shoulder if they are many.</summary>
internal sealed class RaiderLineup : UiComponent
{
    private const float MostStep = 268, Reach = 820, OuterSize = 0.89f;

    protected override void OnChildrenChanged()
    {
        // The first child of a list is its template.
        var count = Transform.ChildCount - 1;
        var step = MathF.Min(MostStep, Reach / MathF.Max(count - 1, 1));
        for (var i = 0; i < count; i++)
        {
            var outer = count > 2 && (i == 0 || i == count - 1);
            var raider = (UiRect)Transform.Children[i + 1];
            raider.AnchorMin = raider.AnchorMax = new Vector2(0.5f, 0) + new Vector2((i - (count - 1) / 2f) * step / 1080, 0);
            raider.LocalScale = new Vector3(outer ? OuterSize : 1);
        }
    }
}
