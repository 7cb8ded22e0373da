namespace Ashmere.Model;

/// <summary>How far a quest was before something happened.</summary>
public sealed class Status
{
    public int Count;
    public int Target;

    /// <summary>The missions that counted already.</summary>
    public List<string> MissionIds = [];

    /// <summary>The cards that counted already.</summary>
    public List<string> CardIds = [];

    public Status() { }

    public Status(QuestsProgressModel quest)
    {
        Count = quest.Count;
        Target = quest.Target;
        MissionIds = [.. quest.MissionIds];
        CardIds = [.. quest.CardIds];
    }

    public Status Copy() => new() { Count = Count, Target = Target, MissionIds = [.. MissionIds], CardIds = [.. CardIds] };
}
