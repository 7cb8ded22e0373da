namespace Korvane.Sdk.Analytics.Model;

/// <summary>A view of one model object that reports how the object changed since it was last asked.</summary>
public interface IEmitsRecords
{
    /// <summary>Whether the next report is a full snapshot.</summary>
    bool HardRecord { get; set; }

    void RecordProperties(IRecordable? properties);

    IRecordable GetRecordable();

    void SetCommandType(Type type);

    bool Expired { get; }

    void SetExpired();
}
