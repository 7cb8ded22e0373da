namespace Ashmere.Model;

public sealed class QuestsType
{
    public string? Id { get; set; }

    public string? QuestType { get; set; }
}
