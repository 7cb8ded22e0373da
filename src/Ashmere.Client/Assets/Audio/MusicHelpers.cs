using Ashmere.Model.Content;
using Korvane.Sdk.Audio;

namespace Ashmere.Audio;

/// <summary>Music by what happens. Each kind has several pieces; one is drawn each time.</summary>
public static class MusicHelpers
{
    private static readonly Dictionary<MusicType, string[]> s_eventNames = new()
    {
        [MusicType.Theme] = ["Music/Theme"],
        [MusicType.Map] = ["Music/Map1", "Music/Map2", "Music/Map3"],
        [MusicType.Encounter] = ["Music/Encounter1", "Music/Encounter2"],
        [MusicType.Infested] = ["Music/Infested1", "Music/Infested2"],
        [MusicType.HumanEnemies] = ["Music/HumanEnemies1", "Music/HumanEnemies2"],
    };

    private static bool s_isHushed;

    /// <summary>Fades from what plays to a piece of this kind, or to silence. One of this kind that plays already isn't cut off.</summary>
    public static void StartTrack(MusicType type)
    {
        Hush(false);
        string[] names = s_eventNames.GetValueOrDefault(type, []);
        if (AudioEventManager.Instance.PlayingEvents.Any(playing => !playing.Stopping && names.Contains(playing.DefinitionID)))
            return;
        StopTrack();
        if (names.Length > 0)
            AudioEventManager.Instance.PlayEvent(Random.Shared.GetItems(names, 1)[0]);
    }

    /// <summary>Plays what belongs to a mission; silence for one that the game data doesn't know.</summary>
    public static void StartCombatTrack(string missionSubtype) =>
        StartTrack(Ged.Instance.Find<MissionSubtype>(missionSubtype)?.MusicType ?? MusicType.None);

    /// <summary>Takes music and wind away while a hushling is near. At the latest, the next place brings them back.</summary>
    public static void Hush(bool isSilent)
    {
        if (isSilent == s_isHushed)
            return;
        AudioManager.TransitionToSnapshot(isSilent ? "Hush" : "Default", 0.5f);
        s_isHushed = isSilent;
    }

    public static void StopTrack()
    {
        foreach (AudioEvent audioEvent in AudioEventManager.Instance.PlayingEvents.ToArray())
        {
            if (audioEvent.DefinitionID.Contains("Music/", StringComparison.Ordinal))
                AudioEventManager.Instance.StopEvent(audioEvent);
        }
    }
}
