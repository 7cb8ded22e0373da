namespace Ashmere.Client.Tests.Ui;

using Korvane.Sdk.UX.Globalization;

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
