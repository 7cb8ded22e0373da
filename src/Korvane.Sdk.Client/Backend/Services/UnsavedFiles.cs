namespace Korvane.Sdk.ModelFramework;

using Korvane.Engine;

/// <summary>
/// What a session keeps while its folder can't be written. If another one begins meanwhile, such as after an error, it goes on
/// from here.
/// </summary>
internal sealed class UnsavedFiles : WorldService
{
    /// <summary>Where they are; null while all is safe.</summary>
    public ClientStorageService? Storage { get; set; }

    /// <summary>The player may have freed the folder on the error screen, where no session saves.</summary>
    protected override void OnQuit()
    {
        var storage = Storage;
        storage?.SaveModels([]);
        storage?.Finish();
    }
}
