namespace Ashmere.Model;

public sealed class ShopSectionModel : IIdentifiable
{
    public string Id { get; set; } = null!;

    public long OpenUntilDate;
}
