namespace Ashmere.UX.ViewModel;

using Ashmere.Model.Map;

/// <summary>Quests whose progress depends on the cards that the player takes along.</summary>
public interface ICardQuests
{
    /// <param name="cardTags">Those of the card's item.</param>
    /// <param name="missionPoint">Where it would fight.</param>
    bool CanCardAdvanceCurrentQuest(string cardTags, MissionPoint missionPoint);
}
