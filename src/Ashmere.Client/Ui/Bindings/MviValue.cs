/*
 * Turns the bound value into invariant text and gives it to each input, toggle, label or aspect
 * fitter found on its object. In the other direction, the input and the toggle report to
 * WriteBack, which sets the member on the binding context by reflection and marks the view model
 * dirty. CurrentValue links both ways, as it holds the last value shown or entered.
 */
namespace Ashmere.UX;

using System.Globalization;

/// <summary>The value as text, in whatever component on its object shows or takes text. What a player enters goes back.</summary>
public sealed class MviValue : ValueBinding
{
    private TextInput? _input;
    private UiToggle? _toggle;
    private UiText? _label;
    private AspectFitter? _proportions;

    /// <summary>Shows the text in place of this object's own label when that has no letters for it.</summary>
    public UiText? FallbackText { get; set; }

    public object? CurrentValue { get; private set; }

    public override void InitializeBinding() =>
        (_input, _toggle, _label, _proportions) = (Get<TextInput>(), Get<UiToggle>(), Get<UiText>(), Get<AspectFitter>());

    public override void BindValue(object? item)
    {
        base.BindValue(item);
        if (_input != null)
        {
            // Binding again would otherwise add a second listener, and one entry would be handled
            // twice.
            _input.Changed.Clear();
            _input.Changed.Listen(WriteBack);
        }

        if (_toggle != null)
        {
            _toggle.Changed.Clear();
            _toggle.Changed.Listen(on => WriteBack(on));
        }
    }

    public override void Changed(object? oldValue, object? newValue)
    {
        // Stored before the components are set, so that a report of an equal value ends at the
        // check in WriteBack.
        CurrentValue = newValue;
        var text = TextOf(newValue);
        if (_input != null)
            _input.Text = text;
        // Only "True" and "False", in any case, can be parsed; with a toggle present, null becomes
        // "" and throws.
        if (_toggle != null)
            _toggle.IsOn = bool.Parse(text);
        if (_label != null)
            Show(_label, text);
        if (_proportions != null)
            _proportions.Ratio = float.TryParse(text, CultureInfo.InvariantCulture, out var ratio) ? ratio : 1;
    }

    private void Show(UiText label, string text)
    {
        // Without a fallback the own label takes every text, and its object's active state is left
        // alone.
        var covered = FallbackText == null || label.Font.HasCharactersRecursive(text);
        if (covered)
            label.Text = text;
        else
            FallbackText!.Text = text;
        if (FallbackText == null)
            return;
        Owner.Active = covered;
        FallbackText.Owner.Active = !covered;
    }

    private void WriteBack(object value)
    {
        if (BindingContext == null || FieldName.Length == 0 || Equals(CurrentValue, value))
            return;
        CurrentValue = value;
        // "Player.Name" gives "Name"; without a dot LastIndexOf is -1, so the whole name is kept.
        var member = FieldName[(FieldName.LastIndexOf('.') + 1)..];
        BindingContext.GetType().FindMember(member)!.SetValue(BindingContext, value);
        ViewModel?.MarkDirty();
    }
}
