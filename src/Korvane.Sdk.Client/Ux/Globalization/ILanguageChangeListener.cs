/*
 * A contract for types that take a language change through one call.
 */
namespace Korvane.Sdk.UX.Globalization;

public interface ILanguageChangeListener
{
    void ChangeLanguage(string language);
}
