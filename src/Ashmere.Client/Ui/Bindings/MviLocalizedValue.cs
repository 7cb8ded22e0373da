namespace Ashmere.UX;

/// <summary>The text whose key is made from the value.</summary>
public sealed class MviLocalizedValue : LocalizedBinding
{
    /// <summary>Such as "Item.{0}.Name"; empty takes the value itself.</summary>
    public string LocalizationKeyFormat { get; set; } = "";

    protected override string Localize(object? value) =>
        Localization.Instance.GetText(string.IsNullOrEmpty(LocalizationKeyFormat) ? TextOf(value) : string.Format(LocalizationKeyFormat, TextOf(value)));
}
