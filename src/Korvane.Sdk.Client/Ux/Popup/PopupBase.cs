namespace Korvane.Sdk.UX.Popup;

using System.Collections;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>
/// Every dialog, panel, sheet and head-up display. It lives in a scene named like its class, and only
/// <see cref="PopupManager"/> makes, opens and closes it.
/// </summary>
public abstract class PopupBase : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<PopupBase>();
    private bool _bordersAdjusted;

    /// <summary>The component was destroyed.</summary>
    public event Action? Ended;

    public event Action? Opened;
    public event Action? Closed;

    /// <summary>The popup's own cameras; their order follows that of the popups.</summary>
    public List<Camera> Cameras { get; set; } = [];

    /// <summary>Which cameras may draw each canvas. Found by itself when it is empty.</summary>
    public List<CanvasSortingDefinition> CanvasDefs { get; set; } = [];

    public bool ForceKeepOpen { get; set; }
    public bool Additive { get; set; }
    public bool SortOnTopDepth { get; set; }
    public bool PauseGame { get; set; }
    public bool KeepActive { get; set; }

    /// <summary>The flags above are the scene's own, and no call of Open changes them. So it is after the first one.</summary>
    public bool FlagsImmutable { get; set; }

    /// <summary>The popup keeps the cameras that its scene gave it.</summary>
    public bool FixedCameraSetup { get; set; }

    /// <summary>The layers of the scene that the popup covers while it is shown.</summary>
    public int HideLayers { get; set; }

    public float BaseSortingDepth { get; set; }

    [NotCopied]
    public PopupState State { get; internal set; }

    public bool Visible { get; internal set; }
    public bool Focused { get; internal set; }
    public bool BorderDebugMode { get; set; }
    public List<PopupBorderSetting> BorderSettings { get; set; } = [];
    public int SortingOrder { get; private set; }

    public virtual void Initialize()
    {
        if (FixedCameraSetup || CanvasDefs.Count > 0)
            return;
        foreach (var canvas in Owner.GetAllBelow<Canvas>(includeInactive: true))
        {
            CanvasDefs.Add(new CanvasSortingDefinition
            {
                Canvas = canvas,
                CameraHint = canvas is { Mode: CanvasMode.Camera, Camera: { } own } ? own.CullingMask : 0,
            });
            // The shared popup cameras draw it instead, unless it has one to itself that sees nothing else.
            if (canvas.Camera is { CullingMask: not 0 } camera)
                camera.Enabled = false;
        }
    }

    public virtual void OnLanguageChanged()
    {
    }

    public virtual void OnOpen() => Opened?.Invoke();

    public virtual void OnClose() => Closed?.Invoke();

    /// <summary>Plays what the popup's parts do when they arrive.</summary>
    public virtual IEnumerator TransitionIn() => Move(shown: true);

    public virtual IEnumerator TransitionOut() => Move(shown: false);

    public virtual void OnFocus()
    {
    }

    public virtual void OnUnfocus()
    {
    }

    /// <summary>The player wants to go back. False closes the popup.</summary>
    public virtual bool TakeBackButton() => ForceKeepOpen;

    /// <summary>What telemetry is told of an opened popup.</summary>
    public virtual Dictionary<string, string> GetPopupInfo() => new() { ["popup_name"] = GetType().Name };

    public void InitializeCanvas()
    {
        Initialize();
        RemapCanvasCameras();
    }

    public void SetSortingOrder(int order)
    {
        SortingOrder = order;
        BaseSortingDepth = order * 0.1f + (SortOnTopDepth ? 50 : 0);
        for (var i = 0; i < Cameras.Count; i++)
            Cameras[i].Depth = BaseSortingDepth + i * 0.001f;
        RemapCanvasCameras();
    }

    public void RemapCanvasCameras()
    {
        var search = SortOnTopDepth ? PopupManager.CameraSearchMode.TopToBottom : PopupManager.CameraSearchMode.BottomToTop;
        float distance = (SortOnTopDepth ? 50 : 100) + SortingOrder;
        foreach (var definition in CanvasDefs)
        {
            if (definition.Canvas is not { } canvas)
                continue;
            if (definition.CameraHint != 0)
            {
                if (PopupManager.Instance.FindPopupCamera(definition.CameraHint, search) is { } camera)
                {
                    canvas.Camera = camera;
                    canvas.Mode = CanvasMode.Camera;
                }

                canvas.PlaneDistance = distance--;
            }

            canvas.SortingOrder = SortingOrder + (SortOnTopDepth ? 100 : 50);
        }
    }

    /// <summary>The camera that draws the canvas with this hint; 0 asks for the first one.</summary>
    public Camera? GetCanvasCameraWithHint(int cameraHint) => FixedCameraSetup
        ? cameraHint == 0 ? Cameras.FirstOrDefault() : Cameras.Find(c => c.CullingMask == cameraHint)
        : (cameraHint == 0 ? CanvasDefs.FirstOrDefault() : CanvasDefs.Find(d => d.CameraHint == cameraHint))?.Canvas?.Camera;

    public PopupBorderSetting? GetBorderSetting()
    {
        var model = World.Use<Device>().Model;
        var fitting = BorderSettings.FindAll(s => s.IsActive && s.Matches(model));
        if (fitting.Count > 1)
        {
            s_log.Warn(() => $"Multiple border check matches on device {model} on popup {Owner.Name} check definitions, "
                + "potential errors happening");
        }

        return fitting.LastOrDefault();
    }

    /// <summary>Draws the content of each canvas in from its edges. Only the first setting that fits counts.</summary>
    public void AdjustBorders(PopupBorderSetting? setting, bool debugMode)
    {
        if (setting == null || _bordersAdjusted || (!debugMode && !(setting.IsActive && setting.Matches(World.Use<Device>().Model))))
            return;
        _bordersAdjusted = true;
        foreach (var canvas in Owner.GetAllBelow<Canvas>(includeInactive: true))
        {
            if (canvas.Owner.GetBelow<BorderAdjuster>(includeInactive: true) is { } present)
            {
                present.Init(setting);
                continue;
            }

            var inner = new UiNode();
            inner.Add<BorderAdjuster>().Init(setting);
            Transform[] content = [.. canvas.Transform.Children];
            canvas.Owner.AddChild(inner);
            foreach (var child in content)
                child.SetParent(inner.Transform, keepWorld: false);
        }
    }

    /// <summary>Takes over the flags of the first opening; they hold from then on.</summary>
    internal void FixFlags(PopupManager.OpenFlags flags)
    {
        Additive |= flags.HasFlag(PopupManager.OpenFlags.Additive);
        ForceKeepOpen |= flags.HasFlag(PopupManager.OpenFlags.ForceKeepOpen);
        SortOnTopDepth |= flags.HasFlag(PopupManager.OpenFlags.SortOnTop);
        PauseGame |= flags.HasFlag(PopupManager.OpenFlags.PauseGame);
        KeepActive |= flags.HasFlag(PopupManager.OpenFlags.KeepActive);
        FlagsImmutable = true;
    }

    /// <summary>Whether taps have no effect while it comes or goes. What only says something isn't in their way.</summary>
    protected virtual bool ShieldsWhileMoving => true;

    /// <summary>A class that overrides this calls it first.</summary>
    protected override void OnCreate()
    {
        AdjustBorders(GetBorderSetting(), BorderDebugMode);
        Owner.Active = false;
        Localization.Instance.OnLanguageChanged += OnLanguageChanged;
    }

    protected override void OnDestroy()
    {
        Localization.Instance.OnLanguageChanged -= OnLanguageChanged;
        Ended?.Invoke();
    }

    private void OnLanguageChanged(string newLanguageID) => OnLanguageChanged();

    private IEnumerator Move(bool shown)
    {
        var parts = Owner.GetAllBelow<IPopupMotion>(includeInactive: true);
        parts.ForEach(part => part.SetOff(shown));
        if (!parts.Exists(part => part.Moves))
            yield break;
        // Nothing that still moves can be hit, nor what lies behind it.
        var shields = !ShieldsWhileMoving ? [] : Owner.GetAllBelow<Canvas>()
            .ConvertAll(canvas => canvas.Owner.AddChild(new UiNode("Shield") { new UiHitArea(), new WindowFitter() }.Fill()));
        // A finger that is down already may ask in this very frame.
        Owner.GetAllBelow<Canvas>().ForEach(canvas => canvas.Rect.RebuildLayout());
        try
        {
            while (parts.Exists(part => part.Moves))
                yield return null;
        }
        finally
        {
            shields.ForEach(shield => shield.Destroy());
        }
    }

    public enum PopupState
    {
        /// <summary>Never opened.</summary>
        Unknown = 0,
        Open = 1,
        Closed = 2,
    }

    [Copied]
    public sealed class CanvasSortingDefinition
    {
        public Canvas? Canvas { get; set; }

        /// <summary>The layers of the cameras that may draw it; 0 keeps its own camera.</summary>
        public int CameraHint { get; set; }
    }
}
