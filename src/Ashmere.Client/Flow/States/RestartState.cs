/*
 * Passes through the loading scene: it records the resume time and, in the same step, asks for the
 * "reload" transition.
 */
namespace Ashmere.States;

using Korvane.Sdk.Logging;

/// <summary>A new start without a word to the player.</summary>
public sealed class RestartState : SceneStateBase<SceneInfo.Loading>
{
    private static readonly ILog s_log = LogManager.GetLogger<RestartState>();

    protected override IEnumerator OnSceneEnter()
    {
        s_log.Info(() => "Restarting game. ");
        StartupTime.RecordResumeTime();
        StateManager.Instance.ApplyStateTransition("reload");
        yield break;
    }
}
