namespace Ashmere.Model.Content;

/// <summary>A row of the game data. Rows never change once the data is loaded.</summary>
public interface IGedItem
{
    /// <summary>Unique within the row's table.</summary>
    string Id { get; set; }

    /// <summary>As the designer set it; lookups don't filter by it.</summary>
    bool Active { get; set; }
}
