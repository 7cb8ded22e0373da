namespace Ashmere.Combat;

using Ashmere.Audio;
using Korvane.Sdk.Audio;
using ObjectPool;

/// <summary>A rotling groans every few seconds, and louder once it walks.</summary>
public sealed class CombatRotlingAnimationSfx : PoolableBehaviour
{
    private const float MinInterval = 2, MaxInterval = 4;

    private RotlingAudioProfile? _audioProfile;
    private ActorNavigationModel? _navigation;
    private bool _shouldStayQuiet;
    private float _timeToNextSfx;
    private string? _currentAudioEvent;

    public void Init(RotlingAudioProfile? audioProfile, ActorNavigationModel? navigation) => (_audioProfile, _navigation) = (audioProfile, navigation);

    public void MakeQuiet(bool stopCurrentEvent)
    {
        _shouldStayQuiet = true;
        if (!stopCurrentEvent || _currentAudioEvent == null)
            return;
        AudioEventManager.Instance.StopEvent(_currentAudioEvent, Owner);
        _currentAudioEvent = null;
    }

    public void OnKill() => MakeQuiet(stopCurrentEvent: true);

    public override void Restart()
    {
        _shouldStayQuiet = false;
        // A herd doesn't begin with one voice.
        _timeToNextSfx = Chance.Range(0, MaxInterval);
    }

    public override void Recycle() => MakeQuiet(stopCurrentEvent: true);

    protected override void OnFrame()
    {
        if (_shouldStayQuiet || _audioProfile == null || _navigation == null)
            return;
        _timeToNextSfx -= World.Clock.Delta;
        if (_timeToNextSfx > 0)
            return;
        _timeToNextSfx = Chance.Range(MinInterval, MaxInterval);
        _currentAudioEvent = _navigation.CurrentSpeed == 0 ? _audioProfile.IdleAudioEvent : _audioProfile.AlertedAudioEvent;
        AudioEventManager.Instance.PlayEvent(_currentAudioEvent, Owner);
    }
}
