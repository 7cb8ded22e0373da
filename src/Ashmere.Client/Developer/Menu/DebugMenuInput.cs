/*
 * Builds the row of a command that has parameters and runs it with what was entered. Show makes
 * one field for each parameter, in their order, and has the button read them all again on each
 * click. Fields are found by the parameter's place, so the ids in _fields must match that order.
 * Show adds fields and a listener and removes none, so it is meant to run once on each copy of the
 * template.
 */
namespace Korvane.Sdk.DebugMenu;

using System.Globalization;

/// <summary>A command of the debug menu with a field for each of its parameters.</summary>
public sealed class DebugMenuInput : SceneComponent
{
    /// <summary>
    /// The types that get a text field; ReadArguments converts the text to them.
    /// </summary>
    private static readonly Type[] s_typed = [typeof(string), typeof(int), typeof(long), typeof(float), typeof(double)];

    private readonly List<DebugInputField> _fields = [];

    /// <summary>Has a text field, and the parameter's name in its child "Label".</summary>
    public SceneObject StringInputField { get; set; } = null!;

    /// <summary>The same with a dropdown.</summary>
    public SceneObject EnumInputField { get; set; } = null!;

    public UiText Label { get; set; } = null!;

    public UiButton ActionButton { get; set; } = null!;

    public SceneObject InputFieldRoot { get; set; } = null!;

    /// <param name="closeMenu">Is called after a command that asks for it.</param>
    public void Show(DebugMenuItem item, Action closeMenu)
    {
        var method = item.Method!;
        Label.Text = item.Title;
        foreach (var (i, parameter) in method.Parameters.Index())
        {
            // The provided choices serve only parameters that can't be typed in; a number or an
            // enumeration in the same method keeps its own field. A custom type without choices
            // ends in the exception of AddInput.
            if (item.ContentProviderInfo is { } choices && IsCustomDataType(parameter))
                AddCustomDataInputField(choices.GetContent(), parameter.Name);
            else
                AddInput(parameter, i);
        }

        var answers = item.IsLabel && method.ResultType != null;
        // A label shows its answer at once, worked out from the fields as they start, and again on
        // each click.
        if (answers)
            Label.Text = item.Evaluate(ReadArguments(method));
        ActionButton.Clicked.Listen(() =>
        {
            var arguments = ReadArguments(method);
            if (answers)
                Label.Text = item.Evaluate(arguments);
            else
                method.Invoke(item.Instance, arguments);
            // Reached only if the command didn't throw, so after a failure the menu stays where it
            // was.
            if (item.CloseMenu)
                closeMenu();
        });
    }

    /// <summary>Neither typed in nor a name of an enumeration.</summary>
    public static bool IsCustomDataType(DebugMenuParameter parameter) => !s_typed.Contains(parameter.Type) && !parameter.Type.IsEnum;

    public void AddInput(DebugMenuParameter parameter, int id)
    {
        if (s_typed.Contains(parameter.Type))
        {
            _fields.Add(new DebugInputField(AddField(StringInputField, parameter.Name), id, DebugInputType.Text));
            return;
        }

        // An enumeration without names is refused as well, since its dropdown would offer nothing.
        // The check comes before the field is made.
        if (!parameter.Type.IsEnum || Enum.GetNames(parameter.Type) is not { Length: > 0 } names)
            throw new InvalidOperationException("Could not instantiate with type: " + parameter.Type.FullName);

        var field = AddField(EnumInputField, parameter.Name);
        Offer(field, names);
        _fields.Add(new DebugInputField(field, id, DebugInputType.Dropdown) { EnumType = parameter.Type });
    }

    /// <summary>
    /// Takes the number of fields so far as the id. That equals the parameter's place only because
    /// each parameter before it has added exactly one field. Null choices give an empty dropdown.
    /// </summary>
    public void AddCustomDataInputField(IDictionary<object, string>? choices, string parameterName)
    {
        var field = AddField(EnumInputField, parameterName);
        Offer(field, choices?.Values ?? []);
        _fields.Add(new DebugInputField(field, _fields.Count, DebugInputType.CustomDropdown) { CustomValues = choices });
    }

    /// <summary>Null for a parameter without a field, and where there was nothing to choose.</summary>
    public object? GetInputValue(int id)
    {
        if (_fields.Find(field => field.Id == id) is not { } input)
            return null;
        if (input.InputType == DebugInputType.Text)
            return input.InputRootObject.GetBelow<TextInput>()!.Text;

        var dropdown = input.InputRootObject.GetBelow<UiDropdown>()!;
        // A dropdown holds only texts, so the value is looked up again from the chosen one. If two
        // choices share a text, the first one found wins. With an empty dropdown no choice
        // matches, and the argument is null.
        var chosen = dropdown.Options.ElementAtOrDefault(dropdown.Value);
        return input.InputType == DebugInputType.Dropdown
            ? Enum.Parse(input.EnumType!, chosen!)
            : input.CustomValues?.FirstOrDefault(choice => choice.Value == chosen).Key;
    }

    /// <summary>
    /// A string is converted to the parameter's type by the rules of the current culture: "1,5"
    /// becomes 1.5 for a double where the comma is the decimal sign. A text that doesn't fit throws
    /// before the command runs. Other values pass unchanged.
    /// </summary>
    private object?[] ReadArguments(DebugMenuOperation method) => [.. method.Parameters.Select((parameter, i) =>
        GetInputValue(i) is var value && value is string text ? Convert.ChangeType(text, parameter.Type, CultureInfo.CurrentCulture) : value)];

    private SceneObject AddField(SceneObject template, string name)
    {
        var field = World.Copy(template, InputFieldRoot.Transform);
        field.Find("Label")!.Get<UiText>()!.Text = name;
        field.Active = true;
        return field;
    }

    private static void Offer(SceneObject field, IEnumerable<string> texts)
    {
        var dropdown = field.GetBelow<UiDropdown>()!;
        dropdown.Options = [.. texts];
        dropdown.Refresh();
    }
}
