namespace Ashmere.UX;

/// <summary>A text with the value, or the elements of an array, in its places.</summary>
public sealed class MviLocalizedTextWithValue : LocalizedBinding
{
    public string TextId { get; set; } = "";

    protected override string Localize(object? value) => Localization.Instance.GetText(TextId, value as object[] ?? [value ?? ""]);
}
