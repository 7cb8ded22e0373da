using Korvane.Sdk.UX.Globalization;

namespace Ashmere.Client.Tests.Ui;

/// <summary>Answers every key with itself and its arguments, so that a test sees what was asked for.</summary>
internal sealed class EchoTexts : LocalizationProviderBase
{
    public EchoTexts()
    {
        RegisterMissingTextCallback((id, arguments) => string.Join('|', [id, .. arguments]));
        ChangeLanguage("en-US");
    }

    public override void ChangeLanguage(string language) => ChangeLanguage([], language);
}
