namespace Ashmere.UX;

/// <summary>The opacity of the graphic and of the group on its object, whichever there is.</summary>
public sealed class MviAlpha : ValueBinding
{
    public override void Changed(object? oldValue, object? newValue) => Set(Owner, (float)newValue!);

    internal static void Set(SceneObject owner, float alpha)
    {
        if (owner.Get<UiGraphic>() is { } graphic)
            graphic.Color = graphic.Color.WithAlpha(alpha);
        if (owner.Get<UiGroup>() is { } group)
            group.Alpha = alpha;
    }
}
