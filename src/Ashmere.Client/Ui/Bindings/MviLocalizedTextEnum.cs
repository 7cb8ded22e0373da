/*
 * Puts the value and both lists of flag names through one FlagTest: a pass looks up the positive
 * key, a failure the negative one. WithoutLanguage doesn't test at all and gives UnknownLanguage
 * whatever the value.
 */
namespace Ashmere.UX.MVI;

/// <summary>One of two texts, by which flags of the value are set.</summary>
public sealed class MviLocalizedTextEnum : LocalizedBinding
{
    private readonly FlagTest _flags = new();

    public string IncludedFlagNames { get; set; } = "";
    public string ExcludedFlagNames { get; set; } = "";
    public string PositiveLocalizationKey { get; set; } = "";
    public string NegativeLocalizationKey { get; set; } = "";

    protected override string Localize(object? value) =>
        Localization.Instance.GetText(_flags.Passes(value, IncludedFlagNames, ExcludedFlagNames) ? PositiveLocalizationKey : NegativeLocalizationKey);

    protected override string WithoutLanguage(object? value) => UnknownLanguage;
}
