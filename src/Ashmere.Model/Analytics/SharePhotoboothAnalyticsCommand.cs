namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Reports that a picture or film of a hero was shared.</summary>
public sealed class SharePhotoboothAnalyticsCommand : ModelCommand, IReadOnlyModelCommand
{
    public string SharedMediaType = "";

    public SharePhotoboothAnalyticsCommand() { }

    public SharePhotoboothAnalyticsCommand(bool isImage) => SharedMediaType = isImage ? "image" : "video";

    public override void Execute(ModelCommandContext context) =>
        context.AnalyticsManager.Analytics.RecordField("SharedMedia_Type", SharedMediaType);
}
