/*
 * Hands talents a quest's progress data and a random source at a mission's end.
 */
namespace Ashmere.Model;

public sealed class QuestProgressParameters(RandomModel random, UpdateQuestProgressData updateQuestProgressData)
{
    public RandomModel Random { get; } = random;

    public UpdateQuestProgressData UpdateQuestProgressData { get; } = updateQuestProgressData;
}
