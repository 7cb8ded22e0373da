namespace Ashmere.Map;

/// <summary>Whoever roams without walking is made of light, and the ring round his feet is the time that is left.</summary>
public sealed class FreeRoamAvatarFXController : SceneComponent
{
    private const float Glow = 0.75f, LastMinute = 60_000;

    private CommandPipeline _pipeline = null!;
    private PlayerController _playerController = null!;
    private FreeRoamAvatarViewModel? _viewModel;
    private List<FigureView> _figure = [];
    private int _shownStep = -1;

    // Parts of the scene.
    public ParticleEffect _startParticlesSystem { get; set; } = null!;
    public ParticleEffect _particlesSystem { get; set; } = null!;
    public ParticleEffect _gracetimeParticles { get; set; } = null!;

    /// <summary>Shows the rest of the time; its background the whole of it.</summary>
    public MeshView _progress { get; set; } = null!;

    public MeshView _progressBackground { get; set; } = null!;

    /// <summary>The ring from empty to full.</summary>
    public IReadOnlyList<Mesh> ProgressSteps { get; set; } = [];

    public Color FXColor => _playerController.Player.IsFreeRoamMovementAllowed(_pipeline.Time)
        ? MapAssetHolder.Instance.FreeRoamAvatarFXMovementColor : MapAssetHolder.Instance.FreeRoamAvatarFXGraceTimeColor;

    public void Initialize(CommandPipeline pipeline, PlayerController playerController, SceneObject avatar)
    {
        (_pipeline, _playerController) = (pipeline, playerController);
        _figure = avatar.GetAllBelow<FigureView>(includeInactive: true);
        _viewModel = new FreeRoamAvatarViewModel(playerController.Player, pipeline);
        UpdateEffects();
    }

    public void DoActivationEffects()
    {
        _startParticlesSystem.Play();
        UpdateEffects();
    }

    public void TriggerGraceTimeParticles() => _gracetimeParticles.Play();

    public void UpdateEffects()
    {
        var roams = _playerController.Player.IsFreeRoaming;
        _particlesSystem.StartColor = roams ? FXColor : Color.White;
        if (roams && !_particlesSystem.Playing)
            _particlesSystem.Play();
        else if (!roams && _particlesSystem.Playing)
            _particlesSystem.Stop();
        _progress.Owner.Active = _progressBackground.Owner.Active = roams;
        foreach (var view in _figure.Where(view => !view.Destroyed))
        {
            var light = view.OwnMaterial();
            (light.Cover, light.Glow, light.Color) = roams ? (FXColor.WithAlpha(Glow), Glow, Color.White.WithAlpha(0.9f)) : (Color.Clear, 0, Color.White);
        }
    }

    protected override void OnLateFrame()
    {
        if (_viewModel is not { IsFreeRoamActive: true } left)
            return;
        var step = (int)MathF.Ceiling(left.FreeRoamProgress * (ProgressSteps.Count - 1));
        if (step != _shownStep)
            _progress.Mesh = ProgressSteps[_shownStep = step];
        // The last minute beats.
        var player = _playerController.Player;
        var rest = player.IsFreeRoamMovementAllowed(_pipeline.Time)
            ? player.GetFreeRoamMovementTimeLeft(_pipeline.Time, false)
            : player.GetFreeRoamGraceTimeLeft(_pipeline.Time, false);
        var beat = rest < LastMinute ? 0.65f + 0.35f * MathF.Cos((float)World.Clock.Time * MathF.Tau) : 1;
        _progress.Color = left.ProgressColor.WithAlpha(beat);
    }
}
