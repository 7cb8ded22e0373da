using Korvane.Engine;
using Korvane.Sdk.Localization;
using Korvane.Sdk.UX.Globalization;

namespace Ashmere.Content;

/// <summary>The English texts of the game, for scenes without a session.</summary>
public sealed class PackagedTexts : LocalizationProviderBase
{
    private const string Language = "en-US";

    public PackagedTexts()
    {
        string file = Path.Combine(World.Current.Use<Folders>().Packaged, "BinaryLocalizationData", Language);
        ChangeLanguage(File.Exists(file) ? LocalizationReader.Read(File.ReadAllText(file), null) : [], Language);
    }

    public override string[] SupportedLanguages => [Language];
}
