namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Has one text checked.</summary>
public sealed class ProfanityCheckCommand : ModelCommand
{
    public ModerationValueType TextType;
    public string Text = "";
    public string? TextLanguage;
    public long RequestId;

    public static ProfanityCheckCommand Create(ModerationValueType textType, string text, string? textLanguage) => new()
    {
        TextType = textType, Text = text, TextLanguage = textLanguage, RequestId = ProfanityCheckHelper.GenerateRequestId(),
    };

    public override void Execute(ModelCommandContext context)
    {
        if (TextType == ModerationValueType.Text)
            context.CheckText(RequestId, Text, TextLanguage);
        else if (TextType == ModerationValueType.Name)
            context.CheckName(RequestId, Text, TextLanguage);
    }
}
