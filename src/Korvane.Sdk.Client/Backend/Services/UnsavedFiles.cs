namespace Korvane.Sdk.ModelFramework;

using Korvane.Engine;

/// <summary>
/// What a session keeps while its folder can't be written. If another one begins meanwhile, such as after an error, it goes on
/// from here.
/// </summary>
internal sealed class UnsavedFiles : WorldService
{
    /// <summary>Null while all is safe.</summary>
    public Dictionary<string, KeptFile>? All { get; set; }

    /// <summary>Whose they are.</summary>
    public ClientStorageService? Storage { get; set; }

    /// <summary>A session has begun anew with what another computer had saved.</summary>
    public bool HasGivenWay { get; set; }

    /// <summary>The player may have freed the folder on the error screen, where no session saves.</summary>
    protected override void OnQuit()
    {
        if (All == null)
            return;
        Storage?.SaveModels([]);
        Storage?.Finish();
    }
}
