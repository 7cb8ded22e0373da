namespace Ashmere.Test;

/// <summary>Marks a part of a screen for test runners and scripts, which find it by the same id in any language.</summary>
public sealed class UIElement : SceneComponent
{
    /// <summary>One of <see cref="UIElements"/>.</summary>
    public string ElementId { get; set; } = "";

    public UIElementType ElementType { get; set; }

    /// <summary>The screen that the element belongs to.</summary>
    public string SceneName { get; set; } = "";

    /// <summary>The element's own name within its screen.</summary>
    public string Id { get; set; } = "";

    /// <summary>For test reports.</summary>
    public string Description { get; set; } = "";

    /// <summary>Several screens have this part.</summary>
    public bool IsSharedTemplate { get; set; }

    public override string ToString() => $"[UIElement: ElementType={ElementType}, Id={Id}, Description={Description}]";
}
