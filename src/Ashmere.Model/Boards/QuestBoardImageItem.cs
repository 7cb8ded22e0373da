namespace Ashmere.Model;

public sealed class QuestBoardImageItem
{
    public string? ImageId { get; set; }

    public string? ImageUrl { get; set; }
}
