namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework.Content.Annotations;

[ContentType("Quests", "Quests", null, true)]
public sealed class QuestsContent
{
    public List<QuestsConfig>? Content { get; set; }
}
