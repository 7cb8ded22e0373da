namespace Ashmere.Model;

public sealed class QuestsContent
{
    public List<QuestsConfig>? Content { get; set; }
}
