/*
 * Bindings that turn a value into the state of an object: active, interactable, scaled, animated
 * or visible. Those built on ValueBinding<T> look up their component in InitializeBinding and get
 * Show only while it is alive; the others override Changed and act on their own object.
 * MviLegacyAnimation and MviGraphicVisibility also keep state between changes, the clip that plays
 * and the graphics collected at initialization.
 */
using System.Numerics;
using Korvane.Engine;

namespace Ashmere.UX;

public sealed class MviSetActive : ValueBinding
{
    public bool Negate { get; set; }

    /// <summary>
    /// Unequal means on: true with Negate set gives false. The value must be a boxed bool, so null
    /// throws.
    /// </summary>
    public override void Changed(object? oldValue, object? newValue) => Owner.Active = (bool)newValue! != Negate;
}

public sealed class MviInteractable : ValueBinding<UiControl>
{
    protected override void Show(UiControl target, object? value) => target.Interactable = (bool)value!;
}

public sealed class MviSlider : ValueBinding<UiSlider>
{
    public float MinValue { get; set; }
    public float MaxValue { get; set; } = 1;

    protected override void Show(UiSlider target, object? value) =>
        (target.Max, target.Min, target.Value) = (MaxValue, MinValue, value == null ? MinValue : (float)value);
}

/// <summary>The size of its object; nothing and zero are its own size.</summary>
public sealed class MviScaler : Korvane.Sdk.UX.Mvi.MviBindingBase
{
    public Vector3 CurrentValue { get; private set; }

    public override void Changed(object? oldValue, object? newValue)
    {
        // CurrentValue keeps the zero vector for null, while the object itself gets a scale of
        // one.
        CurrentValue = newValue == null ? Vector3.Zero : (Vector3)newValue;
        Transform.LocalScale = CurrentValue == Vector3.Zero ? Vector3.One : CurrentValue;
    }
}

/// <summary>Sets the parameter that bears the whole path of the bound member.</summary>
public sealed class MviAnimator : ValueBinding<Animator>
{
    protected override void Show(Animator target, object? value)
    {
        if (!target.Owner.ActiveInHierarchy)
            return;
        // The runtime type picks the kind of parameter; null, long or double sets nothing.
        switch (value)
        {
            case bool on:
                target.SetBool(FieldName, on);
                break;
            case int number:
                target.SetInteger(FieldName, number);
                break;
            case float number:
                target.SetFloat(FieldName, number);
                break;
        }
    }
}

/// <summary>Plays the clip of that name, and none when there is none.</summary>
public sealed class MviLegacyAnimation : ValueBinding<ClipPlayer>
{
    /// <summary>
    /// Null while no clip was started, or when the last name could not be played.
    /// </summary>
    private string? _currentAnimation;

    protected override void Show(ClipPlayer target, object? value)
    {
        string name = TextOf(value);
        // The same name again must not restart a clip that is already chosen.
        if (value != null && name == _currentAnimation)
            return;
        // A name is remembered only if Play accepted it, so a refused one is tried again at the
        // next change.
        _currentAnimation = value != null && target.Play(name) ? name : null;
        if (_currentAnimation == null)
            target.Stop();
    }

    /// <summary>
    /// Starts the remembered clip again whenever the binding is enabled.
    /// </summary>
    protected override void OnEnable()
    {
        if (_currentAnimation != null)
            Target.Alive()?.Play(_currentAnimation);
    }
}

/// <summary>Shows or hides graphics without touching their objects.</summary>
public sealed class MviGraphicVisibility : ValueBinding
{
    /// <summary>
    /// Filled in InitializeBinding only; graphics added later are not switched until that runs
    /// again.
    /// </summary>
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
        // Null and false hide. What doesn't parse as a bool shows, so 0 and an empty string count
        // as visible.
        bool visible = newValue != null && (!bool.TryParse(TextOf(newValue), out bool said) || said);
        foreach (UiGraphic graphic in _graphics)
            graphic.Enabled = visible;
    }

    private void Collect(SceneObject node)
    {
        // A node with its own binding and a graphic is left out with all below it. With the
        // binding but no graphic, the walk goes on through it.
        if (node != Owner && node.Get<MviGraphicVisibility>() != null && node.Get<UiGraphic>() != null)
            return;
        _graphics.AddRange(node.Components.OfType<UiGraphic>());
        foreach (Transform child in node.Transform.Children)
        {
            // Children that are inactive at this moment are not collected, nor is anything under
            // them.
            if (child.Owner.Active)
                Collect(child.Owner);
        }
    }
}
