namespace Ashmere.Content;

/// <summary>A line on the upper edge of an element of a list, which the first one does without.</summary>
public sealed class RuleBetween : SceneComponent
{
    // The first child of a list is its template.
    protected override void OnEnable() => Get<UiShape>()!.Enabled = Owner.Parent!.Transform.SiblingIndex > 1;
}
