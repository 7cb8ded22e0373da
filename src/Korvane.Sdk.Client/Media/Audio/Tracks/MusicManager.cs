namespace Korvane.Sdk.Audio.Experimental;

using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>Starts and stops layered tracks by name.</summary>
public sealed class MusicManager : SingletonComponent<MusicManager>
{
    private readonly List<MusicTrack> _playingTracks = [];

    /// <summary>In the order of their starts.</summary>
    public IReadOnlyList<MusicTrack> PlayingTracks => _playingTracks;

    /// <param name="dontStopIfSame">With <paramref name="stopOthers"/>: a track of that name that plays goes on.</param>
    public void StartTrack(string definitionId, bool stopOthers = true, bool dontStopIfSame = true)
    {
        if (stopOthers)
        {
            foreach (var track in _playingTracks.FindAll(track => !dontStopIfSame || track.DefinitionID != definitionId))
                StopTrack(track.DefinitionID);
        }

        if (_playingTracks.Exists(track => track.DefinitionID == definitionId))
            return;
        if (MusicTrackHolder.Instance?.FindTrackByDefinitionId(definitionId) is not { } definition)
        {
            World.Log.Warning($"Music track '{definitionId}' could not be found!");
            return;
        }

        var started = Owner.AddChild(new SceneObject(definitionId)).Add(new MusicTrack { TrackData = definition });
        _playingTracks.Add(started);
        started.StartTrack();
    }

    public void StopTrack(string definitionId)
    {
        foreach (var track in _playingTracks.FindAll(track => track.DefinitionID == definitionId))
        {
            track.StopTrack();
            _playingTracks.Remove(track);
        }
    }

    /// <param name="rapidChange">At the next bar, not when the layers are over.</param>
    /// <param name="track">The latest one if there is none.</param>
    public void SetIntensity(PartIntensity intensity, bool rapidChange = false, MusicTrack? track = null) =>
        (track ?? _playingTracks.LastOrDefault())?.SetIntensity(intensity, rapidChange);
}
