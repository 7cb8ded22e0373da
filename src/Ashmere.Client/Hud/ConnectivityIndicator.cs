namespace Ashmere.UX;

using Ashmere.States;

/// <summary>Warns the player when the game's servers have been silent for too long.</summary>
public sealed class ConnectivityIndicator : SceneComponent
{
    private const long TresholdMilliseconds = 10_000;

    private ICommandPipeline? _pipeline;
    private bool _isOffline;

    /// <summary>Without one all seems well.</summary>
    public void SetPipeline(ICommandPipeline pipeline) => (_pipeline, _isOffline) = (pipeline, BuildConfiguration.Active.OfflineMode);

    public SceneObject IndicatorRoot { get; set; } = null!;

    protected override void OnFrame() => IndicatorRoot.Active = !_isOffline && _pipeline?.TimeSinceLastMessage >= TresholdMilliseconds;
}
