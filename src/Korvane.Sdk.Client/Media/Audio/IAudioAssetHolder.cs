namespace Korvane.Sdk.Audio;

public interface IAudioAssetHolder
{
    /// <summary>Begins anew, with one entry to fill in.</summary>
    void Init();
}
