namespace Ashmere.UX;

/// <summary>The kinds of news on the map.</summary>
public enum AshFeedCategoryType
{
    Promos = 0,
    Quests = 1,
    Storyline = 2,
    News = 3,
    Support = 4,
}
