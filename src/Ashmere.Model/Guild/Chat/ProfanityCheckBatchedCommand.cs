namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Has texts checked. The verdicts come later.</summary>
public sealed class ProfanityCheckBatchedCommand : ModelCommand
{
    public List<ProfanityCheckRequest>? Requests;

    public ProfanityCheckBatchedCommand() { }

    public ProfanityCheckBatchedCommand(List<ProfanityCheckRequest> requests) => Requests = requests;

    public override void Execute(ModelCommandContext context)
    {
        foreach (var request in Requests ?? [])
        {
            var validity = request.Validate(context.GetGed());
            if (validity != ProfanityCheckRequest.ValidityStatus.Valid)
                context.VexoContext.LoggingService.Error(() => $"ProfanityCheckRequest {request.Id} was skipped! Reason: {validity}");
            else if (request.TextType == ModerationValueType.Text)
                context.CheckText(request.Id, request.Text, request.TextLanguage);
            else
                context.CheckName(request.Id, request.Text, request.TextLanguage);
        }
    }
}
