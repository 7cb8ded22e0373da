namespace Ashmere.Model;

/// <summary>An item from customer support, to be claimed.</summary>
public sealed class GiveItemSupportMessageModel(Guid messageId, string itemId, int amount, string customMessage)
{
    public Guid MessageId = messageId;
    public string ItemId = itemId;
    public int Amount = amount;
    public string CustomMessage = customMessage;
}
