using Ashmere.States;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.UX;

/// <summary>Warns the player when the game's servers have been silent for too long.</summary>
public sealed class ConnectivityIndicator : SceneComponent
{
    private const long _tresholdMilliseconds = 10_000;

    private ICommandPipeline? _pipeline;
    private bool _isOffline;

    /// <summary>Without one all seems well.</summary>
    public void SetPipeline(ICommandPipeline pipeline) => (_pipeline, _isOffline) = (pipeline, BuildConfiguration.Active.OfflineMode);

    public SceneObject IndicatorRoot { get; set; } = null!;

    protected override void OnFrame() => IndicatorRoot.Active = !_isOffline && _pipeline?.TimeSinceLastMessage >= _tresholdMilliseconds;
}
