namespace Ashmere.Model;

/// <summary>One of the player's timed quests.</summary>
public sealed class QuestsProgressModel
{
    /// <summary>The steps gained since the last mission started.</summary>
    public int LastProgressChange;

    public string QuestId = null!;

    /// <summary>Tells this quest from others made of the same row.</summary>
    public string? Id;

    public int Count;
    public int Target;
    public bool Claimed;

    /// <summary>The missions that counted already.</summary>
    public List<string> MissionIds = [];

    /// <summary>The cards that counted already.</summary>
    public List<string> CardIds = [];

    public GachaModel? Rewards;
    public QuestsProgressGachaModel? QuestsProgressGachaModel;

    public bool IsCompleted() => Count >= Target;
}
