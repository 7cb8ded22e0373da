/*
 * Switches a set of graphics on or off by one bound value. InitializeBinding gathers the set and
 * Changed only walks through it, so graphics added later are missed until it is initialised again.
 */
namespace Ashmere.UX;

/// <summary>Shows or hides graphics without touching their objects.</summary>
public sealed class MviGraphicVisibility : ValueBinding
{
    private readonly List<UiGraphic> _graphics = [];

    /// <summary>Also those below, save for what has such a binding of its own.</summary>
    public bool AffectChildren { get; set; }

    public override void InitializeBinding()
    {
        _graphics.Clear();
        if (AffectChildren)
            Collect(Owner);
        else
            _graphics.AddRange(Owner.Components.OfType<UiGraphic>());
    }

    public override void Changed(object? oldValue, object? newValue)
    {
        // Null hides, and so does text that parses as false; text that is no bool, such as a name,
        // shows.
        var visible = newValue != null && (!bool.TryParse(TextOf(newValue), out var said) || said);
        foreach (var graphic in _graphics)
            graphic.Enabled = visible;
    }

    private void Collect(SceneObject node)
    {
        // Leaves out this object and all below it, not just its own graphics.
        if (node != Owner && node.Get<MviGraphicVisibility>() != null && node.Get<UiGraphic>() != null)
            return;
        _graphics.AddRange(node.Components.OfType<UiGraphic>());
        foreach (var child in node.Transform.Children)
        {
            // Children switched off at this moment stay out of the set, even if they are switched
            // on later.
            if (child.Owner.Active)
                Collect(child.Owner);
        }
    }
}
