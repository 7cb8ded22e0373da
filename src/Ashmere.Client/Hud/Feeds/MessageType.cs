namespace Ashmere.UX;

/// <summary>Messages are refreshed and cleared by their kind.</summary>
public enum MessageType
{
    Default = 0,
    TooFar = 1,
    QuestSolo = 2,
    QuestGroup = 3,
    DailyQuest = 4,
    BadPointReport = 5,
    VosselOnRadio = 6,
    Prompt = 7,
    QueryMessage = 8,
    HeavyTraffic = 9,
    Score = 10,
    RewardMilestone = 11,
    WeaponReloading = 12,
    NoMissionReminder = 13,
}
