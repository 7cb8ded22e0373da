namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.States;
using Ashmere.UX.ViewModel;

/// <summary>What lies over the map for developers, once they switch it on in the debug menu.</summary>
public sealed partial class MapHUD
{
    private GlobalState _globalState = null!;
    private MapController _controller = null!;

    /// <summary>Only in builds with the debug menu, as are the buttons.</summary>
    public MviController DebugInfo { get; set; } = null!;

    public List<SceneObject> HumanEnemiesTestButtons { get; } = [];

    public void ToggleDebugInfo(CommandPipeline pipeline)
    {
        DebugInfo.Owner.Active = !DebugInfo.Owner.Active;
        if (DebugInfo.Owner.Active)
            DebugInfo.Bind(new DebugInfoViewModel(_globalState.Player!)).WithUpdatesAfterCommands(pipeline);
    }

    public void ToggleHumanEnemiesTest() => HumanEnemiesTestButtons.ForEach(button => button.Active = !button.Active);

    public void OnPlaytestClicked()
    {
        PrepareThrowable();
        PopupManager.Instance.Open<HumanEnemiesPlaytestPopup>(popup => popup.Show(_globalState));
    }

    public void OnTestHumanEnemiesClicked()
    {
        PrepareThrowable();
        PopupManager.Instance.Open<HumanEnemiesTestPopup>(popup => popup.Show(_globalState, _controller));
    }

    private void PrepareThrowable()
    {
        if (_globalState.Player!.GetCurrentThrowableItem() == null)
            _controller.ChooseRandomThrowable();
    }
}
