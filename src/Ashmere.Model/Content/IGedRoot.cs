namespace Ashmere.Model.Content;

/// <summary>The root of a set of tables, with who built it and when.</summary>
public interface IGedRoot : IGedItem
{
    string CreatedByUserName { get; set; }

    string CreatedByMachineName { get; set; }

    /// <summary>Unix milliseconds.</summary>
    long TimestampUtc { get; set; }
}
