namespace Ashmere.Model;

using Ashmere.Model.Content;
using Vexo.Sdk;

/// <summary>A text whose check the player's game waits for.</summary>
public struct ProfanityCheckRequest
{
    public long Id;
    public ModerationValueType TextType;
    public string Text;
    public string TextLanguage;

    public ProfanityCheckRequest(ModerationValueType textType, string? text, string? textLanguage)
    {
        Id = ProfanityCheckHelper.GenerateRequestId();
        TextType = textType;
        Text = text?.Trim() ?? "";
        TextLanguage = textLanguage ?? ProfanityCheckHelper.AutodetectLanguage;
    }

    public readonly ValidityStatus Validate(Ged ged)
    {
        if (string.IsNullOrEmpty(Text))
            return ValidityStatus.Valid | ValidityStatus.Skippable;
        var limit = TextType switch
        {
            ModerationValueType.Text => ged.GetConfig<int>("ProfanityFiltering.Text.MaxLength"),
            ModerationValueType.Name => ged.GetConfig<int>("ProfanityFiltering.Name.MaxLength"),
            _ => 0,
        };
        return Text.Length <= limit ? ValidityStatus.Valid : ValidityStatus.Invalid;
    }

    public readonly bool IsValid(Ged ged) => Validate(ged).HasFlag(ValidityStatus.Valid);

    public readonly bool IsSkippable(Ged ged) => Validate(ged).HasFlag(ValidityStatus.Skippable);

    [Flags]
    public enum ValidityStatus : byte
    {
        Invalid = 0,
        Valid = 1,

        /// <summary>There is nothing to check.</summary>
        Skippable = 2,
    }
}
