namespace Ashmere.Content;

using Korvane.Sdk.Localization;
using Korvane.Sdk.UX.Globalization;

/// <summary>The English texts of the game, for scenes without a session.</summary>
public sealed class PackagedTexts : LocalizationProviderBase
{
    private const string Language = "en-US";

    public PackagedTexts()
    {
        var file = Path.Combine(World.Current.Use<Folders>().Packaged, "BinaryLocalizationData", Language);
        ChangeLanguage(File.Exists(file) ? LocalizationReader.Read(File.ReadAllText(file), null) : [], Language);
    }

    public override string[] SupportedLanguages => [Language];
}
