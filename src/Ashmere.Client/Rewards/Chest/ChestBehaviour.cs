namespace Ashmere.UX.Popup;

using Korvane.Sdk.Audio;
using Korvane.Sdk.Logging;

/// <summary>The chest of a reward, on a stage of its own that a camera films for the canvas.</summary>
public sealed class ChestBehaviour : SceneComponent
{
    private const float ShakeSeconds = 2.4f;

    private static readonly ILog s_log = LogManager.GetLogger<ChestBehaviour>();

    private ClipPlayer? _player;
    private float _timer;
    private float _untilShake;

    /// <summary>Holds the chest while there is one.</summary>
    public SceneObject Stage { get; set; } = null!;

    /// <summary>How long the chest waits before it comes, and how long it takes, in seconds.</summary>
    public float PrerollTimeSec { get; set; } = 0.5f;

    public float MaxAnimationTime { get; set; } = 5.5f;
    public Vector3 StartPosition { get; set; } = new(0, -0.1f, 2.5f);
    public Vector3 EndPosition { get; set; } = new(0, -0.2f, 1.11f);

    [NotCopied]
    public SceneObject? Visualization { get; private set; }

    /// <summary>Some rewards go from hand to hand.</summary>
    public bool IsThere => Visualization != null;

    public ChestPhase Phase { get; private set; } = ChestPhase.Finished;
    public bool IsOpen { get; private set; }

    /// <summary>How far the chest has come, from 0 to 1.</summary>
    public float Arrival => Phase switch
    {
        ChestPhase.Undefined => 0,
        ChestPhase.Intro => float.Clamp(_timer / MaxAnimationTime, 0, 1),
        _ => 1,
    };

    /// <param name="spriteDefinitionId">The chest's 3D object; empty for none.</param>
    /// <param name="chestCustomizationId">The row that says how it is painted.</param>
    public void Init(string? spriteDefinitionId, string? chestCustomizationId)
    {
        Reset();
        (_timer, Phase) = (-PrerollTimeSec, ChestPhase.Intro);
        if (string.IsNullOrEmpty(spriteDefinitionId))
            return;
        var paint = string.IsNullOrEmpty(chestCustomizationId) ? null : Ged.Instance.Find<ChestCustomization>(chestCustomizationId);
        var id = paint is { Active: true } ? paint.Template : spriteDefinitionId;
        Visualization = World.Copy(SpriteDefinitions.Instance.GetObject3D(id), Stage.Transform);
        Visualization.MoveToLayer(Stage.Layer);
        Visualization.Transform.LocalPosition = StartPosition;
        if (paint is { Active: true })
        {
            if (Visualization.GetBelow<GachaPackCustomizer>() is { } customizer)
                customizer.Init(paint);
            else
                s_log.Error(() => $"Prefab {id} does not have GachaPackCustomizer component.");
        }

        _player = Visualization.GetBelow<ClipPlayer>();
        if (_player != null)
            AudioEventManager.Instance.PlayEvent("UI/ChestOpen");
        else
            s_log.Error(() => $"Animator is null on {Owner.Name} when trying to init spriteDefinition id: {spriteDefinitionId}");
    }

    public void OpenPack()
    {
        IsOpen = true;
        if (_player?.Play("Open") == true)
            AudioEventManager.Instance.PlayEvent("UI/ChestLid");
    }

    public void Reset()
    {
        Visualization?.Destroy();
        (Visualization, _player, IsOpen, Phase, _untilShake) = (null, null, false, ChestPhase.Undefined, ShakeSeconds);
    }

    protected override void OnFrame()
    {
        if (Visualization == null)
            return;
        _timer += World.Clock.UnscaledDelta;
        if (Phase == ChestPhase.Intro)
        {
            Visualization.Transform.LocalPosition = Vector3.Lerp(Visualization.Transform.LocalPosition, EndPosition, Smooth.Ease(1 - MathF.Pow(1 - Arrival, 3)));
            if (Arrival >= 1)
                Phase = ChestPhase.Finished;
        }
        else if (!IsOpen && (_untilShake -= World.Clock.UnscaledDelta) < 0)
        {
            // It can't wait to be opened.
            _untilShake = ShakeSeconds;
            if (_player?.Play("Shake") == true)
                AudioEventManager.Instance.PlayEvent("UI/ChestShake");
        }
    }
}
