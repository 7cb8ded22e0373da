/*
 * Picks a key by whether the bool differs from Negate and looks up its text: true with Negate set
 * gives the negative one. WithoutLanguage gives UnknownLanguage whatever the value.
 */
namespace Ashmere.UX.MVI;

/// <summary>One of two texts.</summary>
public sealed class MviLocalizedTextBool : LocalizedBinding
{
    public string PositiveLocalizationKey { get; set; } = "";
    public string NegativeLocalizationKey { get; set; } = "";
    public bool Negate { get; set; }

    protected override string Localize(object? value) =>
        Localization.Instance.GetText((bool)value! != Negate ? PositiveLocalizationKey : NegativeLocalizationKey);

    protected override string WithoutLanguage(object? value) => UnknownLanguage;
}
