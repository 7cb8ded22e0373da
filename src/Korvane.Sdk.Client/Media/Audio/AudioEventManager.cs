namespace Korvane.Sdk.Audio;

using System.Collections;
using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>Plays and stops sounds by name. This is where the whole game asks for them.</summary>
public sealed class AudioEventManager : SingletonComponent<AudioEventManager>
{
    private readonly List<AudioEvent> _playingEvents = [];

    /// <summary>In the order of their starts.</summary>
    public IReadOnlyList<AudioEvent> PlayingEvents => _playingEvents;

    /// <param name="target">The sound follows it. Null is heard everywhere.</param>
    public void PlayEvent(string eventName, SceneObject? target = null)
    {
        if (AudioEventHolder.Instance?.FindEventByDefinitionId(eventName) is not { } definition)
            return;

        var audioEvent = new AudioEvent(definition) { Target = target };
        _playingEvents.Add(audioEvent);
        foreach (var reference in audioEvent.Components)
        {
            if (AudioComponentHolder.Instance.FindComponentByGuidHash(reference.GuidHash) is { } component)
                AudioComponentManager.Instance.PlayComponent(component, reference.Delay, audioEvent, target);
            else
                World.Log.Warning($"Event {eventName} contains false component references!");
        }

        // Only now is it certain that nothing plays at all.
        audioEvent.OnEventStopped += OnEventStopped;
        if (audioEvent.PlayingComponents.Count == 0)
            audioEvent.SetComponentStopped(null);
    }

    /// <param name="delay">In real seconds.</param>
    public void PlayEvent(string eventName, float delay, SceneObject? target)
    {
        StartRoutine(PlayLater());

        IEnumerator PlayLater()
        {
            yield return Wait.RealSeconds(delay);
            PlayEvent(eventName, target);
        }
    }

    /// <param name="stopAllInstances">Otherwise only the first one that is heard everywhere.</param>
    public void StopEvent(string eventName, bool stopAllInstances = false)
    {
        if (!stopAllInstances)
        {
            StopEvent(eventName, null);
            return;
        }

        foreach (var audioEvent in _playingEvents.FindAll(playing => playing.DefinitionID == eventName))
            StopEvent(audioEvent);
    }

    /// <summary>Stops the first one of that name that follows the target.</summary>
    public void StopEvent(string eventName, SceneObject? target)
    {
        if (_playingEvents.Find(playing => playing.DefinitionID == eventName && playing.Target == target) is { } audioEvent)
            StopEvent(audioEvent);
    }

    public void StopEvent(AudioEvent? eventToStop)
    {
        if (eventToStop == null)
        {
            World.Log.Warning("AudioEventManager trying to stop null event");
            return;
        }

        eventToStop.Stopping = true;
        foreach (var record in eventToStop.PlayingComponents.ToArray())
            AudioComponentManager.Instance.StopComponent(record);
    }

    public bool IsEventPlaying(AudioEvent audioEvent) => _playingEvents.Contains(audioEvent);

    public bool IsEventPlaying(string eventName) => _playingEvents.Exists(playing => playing.DefinitionID == eventName);

    /// <summary>Changes the first playing event of that name.</summary>
    /// <param name="reverse">Takes the change back.</param>
    public void ApplyParameter(string eventName, string parameterName, bool reverse = false)
    {
        var parameter = RuntimeParameterHolder.Instance?.FindParameterByDefinitionId(parameterName);
        var audioEvent = _playingEvents.Find(playing => playing.DefinitionID == eventName);
        if (parameter == null || audioEvent == null)
        {
            World.Log.Warning("Failed to apply runtime parameter!");
            return;
        }

        var factor = audioEvent[parameter.Type];
        var target = factor.Target * (reverse ? 1 / parameter.Value : parameter.Value);
        factor.Target = target;
        factor.Seek = MathF.Abs(target - factor.Value) * MathF.Pow(parameter.Seek, 10) / MathF.Max(World.Clock.UnscaledDelta, 1e-3f);
        audioEvent.ActiveParameters.Add(parameter);
    }

    protected override void OnStart() => StartRoutine(UpdateParameters());

    private void OnEventStopped(AudioEvent stoppedEvent)
    {
        _playingEvents.Remove(stoppedEvent);
        stoppedEvent.OnEventStopped -= OnEventStopped;
    }

    private IEnumerator UpdateParameters()
    {
        var pause = Wait.RealSeconds(AudioConfigurationData.Instance.RuntimeParameterUpdateRateMs / 1000);
        while (true)
        {
            foreach (var audioEvent in _playingEvents)
            {
                for (var i = audioEvent.ActiveParameters.Count - 1; i >= 0; i--)
                {
                    var factor = audioEvent[audioEvent.ActiveParameters[i].Type];
                    factor.Advance(World.Clock.UnscaledDelta);
                    if (factor.Value == factor.Target)
                        audioEvent.ActiveParameters.RemoveAt(i);
                }
            }

            yield return pause;
        }
    }
}
