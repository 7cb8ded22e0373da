namespace Ashmere.States;

using Ashmere.Dialogue;
using Ashmere.Dialogue.Interpreter;
using Ashmere.Map;

/// <summary>What people say before and after a mission of the campaign. The dialogue itself knows where it leads.</summary>
public sealed class DialogueState : SceneStateBase<SceneInfo.Dialogue>
{
    private DialogueContext? _context;

    /// <summary>Places turn to another light meanwhile.</summary>
    public static bool IsActive { get; private set; }

    protected override IEnumerator OnSceneEnter()
    {
        if (MapView.HasInstance)
            MapView.Instance.ShutDown();
        yield return null;
        PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(showCurrencies: false, showSurvivorCounter: false, isPvp: false));
        DialoguePopup? popup = null;
        PopupManager.Instance.Open<DialoguePopup>(PopupManager.OpenFlags.SortOnTop, opened => popup = opened);
        while (popup == null)
            yield return null;

        IsActive = true;
        var session = GetParent<GlobalState>();
        var data = session.DialogueData;
        session.DialogueData = DialogueData.Invalid;
        _context = new DialogueContext(popup, data);
        _context.Run(new DialogueInterpreter());
    }

    protected override IEnumerator OnSceneExit()
    {
        PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(1, 0, 4, 2.5f));
        if (!PopupManager.Instance.IsOpen<TransitionHUD>())
            yield return null;

        _context?.Stop();
        // Missions without an ending count as well.
        while (DialogueData.HasUnheard(GetParent<GlobalState>().Player!))
            StoryManager.Instance.MarkCheckpoint(Checkpoint.StorylineEndingHeard);
        IsActive = false;
        PopupManager.Instance.Close<DialoguePopup>();
        _context = null;
    }
}
