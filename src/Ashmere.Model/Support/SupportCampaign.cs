namespace Ashmere.Model;

/// <summary>A message of customer support with gifts.</summary>
public sealed class SupportCampaign
{
    public Guid Id;
    public string? Title;
    public string? Message;

    /// <summary>Amounts by item id.</summary>
    public OrderedDictionary<string, int> Items = [];

    public SupportCampaign() { }

    public SupportCampaign(Guid id, string title, string message, OrderedDictionary<string, int> items)
    {
        Id = id;
        Title = title;
        Message = message;
        Items = items;
    }
}
