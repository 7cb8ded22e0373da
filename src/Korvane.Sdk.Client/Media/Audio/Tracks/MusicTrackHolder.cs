/*
 * Keeps the tracks that MusicManager starts by name; each lookup searches the list afresh, so the
 * first match counts.
 */
namespace Korvane.Sdk.Audio.Experimental;

using Korvane.Sdk.Core;

public sealed class MusicTrackHolder : AssetHolder<MusicTrackHolder>, IAudioAssetHolder
{
    public List<MusicTrackDefinition> Tracks { get; set; } = [];

    public void Init() => Tracks = [new MusicTrackDefinition()];

    public MusicTrackDefinition? FindTrackByDefinitionId(string trackId) => Tracks.Find(track => track.DefinitionId == trackId);
}
