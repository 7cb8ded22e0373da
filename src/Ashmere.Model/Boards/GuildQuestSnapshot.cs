namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>What a square asks for, as the game data had it when the board began.</summary>
public sealed class GuildQuestSnapshot
{
    public bool Active;
    public string? Id;
    public string? QuestHook;
    public bool SoloGoal;
    public bool UniqueMission;
    public string? LocalizationTemplate;

    public static GuildQuestSnapshot FromGuildQuest(GuildQuest quest) => new()
    {
        Active = quest.Active,
        Id = quest.Id,
        QuestHook = quest.QuestHook,
        SoloGoal = quest.SoloGoal,
        UniqueMission = quest.UniqueMission,
        LocalizationTemplate = quest.LocalizationTemplate,
    };
}
