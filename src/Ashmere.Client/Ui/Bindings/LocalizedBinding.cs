namespace Ashmere.UX;

/// <summary>Writes a text of the chosen language into the label on its object, anew whenever the language changes.</summary>
public abstract class LocalizedBinding : ValueBinding<UiText>
{
    protected const string UnknownLanguage = "Unknown language";

    private object? _currentValue;

    protected sealed override void Show(UiText target, object? value)
    {
        _currentValue = value;
        target.Text = Localization.Instance.Ready ? Localize(value) : WithoutLanguage(value);
    }

    protected abstract string Localize(object? value);

    /// <summary>What shows before any language is there.</summary>
    protected virtual string WithoutLanguage(object? value) => "###" + TextOf(value);

    /// <summary>Not when it is bound: what was never seen isn't told when it ends, and would be kept for good.</summary>
    protected override void OnCreate()
    {
        Localization.Instance.OnLanguageChanged += OnLanguageChanged;
        WriteAnew();
    }

    protected override void OnDestroy()
    {
        Localization.Instance.OnLanguageChanged -= OnLanguageChanged;
        base.OnDestroy();
    }

    private void OnLanguageChanged(string language) => WriteAnew();

    private void WriteAnew()
    {
        if (_currentValue != null)
            Changed(null, _currentValue);
    }
}
