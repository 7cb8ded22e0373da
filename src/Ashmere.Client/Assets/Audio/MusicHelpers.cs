namespace Ashmere.Audio;

using Korvane.Sdk.Audio;
using Korvane.Sdk.Audio.Experimental;

/// <summary>Music by what happens. Each kind has several pieces; one is drawn each time.</summary>
public static class MusicHelpers
{
    private const string Morning = "Music/Map1", Lamps = "Music/Map3";

    /// <summary>So many who attack are more than a few, and so many are very many.</summary>
    private const int More = 3, Many = 7;

    private static readonly Dictionary<MusicType, string[]> s_eventNames = new()
    {
        [MusicType.Theme] = ["Music/Theme"],
        [MusicType.Map] = [Morning, "Music/Map2", Lamps],
        [MusicType.Encounter] = ["Music/Encounter1", "Music/Encounter2"],
        [MusicType.Infested] = ["Music/Infested1", "Music/Infested2"],
        [MusicType.HumanEnemies] = ["Music/HumanEnemies1", "Music/HumanEnemies2"],
    };

    private static bool s_isHushed;
    private static PartIntensity s_intensity;

    /// <summary>Fades from what plays to a piece of this kind, or to silence. One of this kind that plays already isn't cut off.</summary>
    public static void StartTrack(MusicType type) => StartTrack(type, ended: "");

    /// <summary>Plays what belongs to a mission; silence for one that the game data doesn't know.</summary>
    public static void StartCombatTrack(string missionSubtype) =>
        StartTrack(Ged.Instance.Find<MissionSubtype>(missionSubtype)?.MusicType ?? MusicType.None);

    /// <summary>The drums of a fight grow with those who attack. Nobody who comes and goes makes them waver.</summary>
    public static void FollowFight(int attackers)
    {
        PartIntensity rising = IntensityOf(attackers), falling = IntensityOf(attackers + 1);
        var intensity = rising > s_intensity ? rising : falling < s_intensity ? falling : s_intensity;
        if (intensity == s_intensity)
            return;
        s_intensity = intensity;
        MusicManager.Instance.SetIntensity(intensity, rapidChange: true);
    }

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
        foreach (var track in MusicManager.Instance.PlayingTracks.ToArray())
            MusicManager.Instance.StopTrack(track.DefinitionID);
        foreach (var audioEvent in AudioEventManager.Instance.PlayingEvents.ToArray())
        {
            if (audioEvent.DefinitionID.Contains("Music/", StringComparison.Ordinal))
                AudioEventManager.Instance.StopEvent(audioEvent);
        }
    }

    private static void StartTrack(MusicType type, string ended)
    {
        Hush(false);
        var names = s_eventNames.GetValueOrDefault(type, []);
        if (AudioEventManager.Instance.PlayingEvents.Any(playing => !playing.Stopping && names.Contains(playing.DefinitionID)))
            return;
        StopTrack();
        if (names.Length > 0)
            Play(type, Random.Shared.GetItems(type == MusicType.Map ? [.. names.Where(name => name != ended && SuitsTheHour(name))] : names, 1)[0]);
    }

    private static void Play(MusicType type, string name)
    {
        AudioEventManager.Instance.PlayEvent(name);
        // What doesn't repeat is followed by the next piece.
        AudioEventManager.Instance.PlayingEvents.LastOrDefault(playing => playing.DefinitionID == name)?.OnEventStopped += ended =>
        {
            if (!ended.Stopping)
                StartTrack(type, name);
        };
        s_intensity = PartIntensity.Low;
        if (MusicTrackHolder.Instance?.FindTrackByDefinitionId(name) != null)
            MusicManager.Instance.StartTrack(name);
    }

    /// <summary>Nobody lights lamps at noon, and the morning is over in the evening.</summary>
    private static bool SuitsTheHour(string name) => name != (DeviceHelpers.CombatTimeOfDay() is "DuskOrDawn" or "Night" ? Morning : Lamps);

    private static PartIntensity IntensityOf(int attackers) => attackers >= Many ? PartIntensity.High : attackers >= More ? PartIntensity.Medium : PartIntensity.Low;
}
