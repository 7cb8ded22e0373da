namespace Ashmere.Audio;

using Korvane.Sdk.Audio;

public static class UISound
{
    private static readonly Dictionary<UISoundType, string> s_eventsForSoundTypes = new()
    {
        [UISoundType.None] = "",
        [UISoundType.Click] = "UI/Click",
        [UISoundType.Sheet] = "UI/Sheet",
        [UISoundType.Error] = "UI/Error",
        [UISoundType.Switch] = "UI/Switch",
        [UISoundType.LevelUp] = "UI/LevelUp",
        [UISoundType.Confirm] = "UI/Confirm",
        [UISoundType.Back] = "UI/Back",
        [UISoundType.Refused] = "UI/Refused",
    };

    public static string GetAudioEvent(UISoundType soundType) => s_eventsForSoundTypes[soundType];

    internal static void Play(UISoundType soundType)
    {
        // There is no manager any more while the game ends.
        if (soundType != UISoundType.None)
            AudioEventManager.Instance?.PlayEvent(GetAudioEvent(soundType));
    }
}
