namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

/// <summary>The scene of any popup or head-up display. Derive from <see cref="PopupDesign{T}"/>.</summary>
public abstract class PopupDesign : SceneDesign
{
    private protected static readonly int Layer = Layers.Mask("UI");

    /// <summary>Draws every popup, also the pictures in its texts, over whatever the scene's own cameras see. It stays for the whole game.</summary>
    public static SceneObject SharedCamera()
    {
        World.Current.Use<CanvasService>().InlineSprites = static name => SpriteDefinitions.Instance.Get(name);
        var camera = new SceneObject("PopupCamera");
        camera.Add(new Camera { CullingMask = Layer, Background = CameraBackground.Picture, Depth = 100 });
        camera.Add(new PopupCamera());
        return camera;
    }

    /// <summary>Opens the popup with example data: for a look at it, and for tests.</summary>
    public abstract void OpenPreview(PopupManager.OpenFlags flags = PopupManager.OpenFlags.Default);

    /// <summary>
    /// Stands first in the part of the tree that shows a view model. The variable names its members in bindings; it never
    /// holds anything. The popup binds the component to the real one.
    /// </summary>
    protected internal static MviController ViewModel<T>(out T viewModel) where T : ViewModelBase
    {
        viewModel = null!;
        return new MviController();
    }

    /// <summary>Dims what lies behind, and takes the fingers that miss the popup.</summary>
    protected static UiNode Dimmer(float strength = 0.6f) => new UiNode("Dimmer")
    {
        new UiShape { Color = Colors.Ink.WithAlpha(strength) },
        new FadeEntrance(),
    }.Fill().Beyond();

    /// <summary>
    /// A sheet that slides in from below and is drawn down again by its grip, which closes the popup. What lies behind it dims.
    /// </summary>
    protected static UiNode Shelf(UiNode sheet, float dims = 0.1f)
    {
        const float farAway = 1400;
        sheet.Add(Kit.Shape(Colors.Line, 4).Size(96, 8).Anchor(At.Top, 0, -16).Free().Named("Grip"));
        // Shows where the player draws the sheet up from the edge.
        sheet.Add(Kit.Shape(Colors.Bone).Span(At.LowerLeft, At.LowerRight, 0, 0, 0, -farAway, At.Top).Free().Named("Skirt"));
        // The shelf moves both by itself.
        sheet.Get<SheetEntrance>()!.Destroy();
        var ground = Kit.Shape(Colors.Ink.WithAlpha(dims)).Fill().Beyond().Named("Dimmer");
        var view = new UiNode("Shelf")
        {
            new RoomFor { Content = sheet.Rect() },
            new SizeFitter { Height = true },
            new UiGroup(),
            new ScrollView { Content = sheet.Top(0).Rect() }.Out(out var scroll),
            sheet,
        }.Bottom(0);
        view.Add(new ShelfBehaviour { ScrollRect = scroll, Background = ground.Add(new UiGroup { Alpha = 0 }), MinimizedHeightPx = farAway });
        return new UiNode("Sheet") { ground, view }.Fill();
    }

    /// <summary>A text of the game data that the designers have already written in place.</summary>
    protected internal static T Localized<T>(T node, string textId) where T : SceneObject
    {
        (node.GetBelow<UiText>(includeInactive: true)?.Owner ?? throw new InvalidOperationException($"'{node.Name}' shows no text."))
            .Add(new Korvane.Sdk.UX.Globalization.UITextLocalizer { TextId = textId });
        return node;
    }
}

/// <summary>The scene of a popup or a head-up display: its component, and what stands on its canvas.</summary>
public abstract class PopupDesign<T> : PopupDesign where T : PopupBase
{
    /// <summary>That of the popup, by which the game finds its scene.</summary>
    public sealed override string Name => typeof(T).Name;

    /// <summary>Heard when it opens.</summary>
    protected virtual UISoundType Sound => UISoundType.Sheet;

    public sealed override IEnumerable<SceneObject> Build()
    {
        var owner = new SceneObject(Name);
        // Only its layer counts: the popup moves to the camera that draws all popups of that layer.
        var camera = new Camera { CullingMask = Layer, Background = CameraBackground.Picture };
        owner.AddChild(new SceneObject("Camera")).Add(camera);
        var canvas = new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Camera, Camera = camera } };
        owner.AddChild(canvas);
        // What is docked below a popup is no concern of it, but of head-up displays.
        if (this is not HudDesign<T>)
            canvas.Add(new Standing());
        var popup = Design(canvas);
        // Whatever is docked leaves something in sight.
        if (canvas.GetAllBelow<Standing>(includeInactive: true).Find(static standing => standing.Docked) is { } sheet)
        {
            canvas.Find("Dimmer")?.Add(new AroundSheet());
            sheet.Owner.Add(new SignCover());
        }

        popup.Cameras.Add(camera);
        owner.Add(popup);
        owner.Add(new PopupSound { OnOpenSoundType = Sound });
        return [owner];
    }

    public override void OpenPreview(PopupManager.OpenFlags flags = PopupManager.OpenFlags.Default)
    {
        if (typeof(T).IsAssignableTo(typeof(INavigatedPage)))
            PopupManager.Instance.OpenHud<MapHUD>(null);
        PopupManager.Instance.Open<T>(flags, Preview);
    }

    /// <summary>Fills the canvas and answers the popup with all its parts.</summary>
    protected abstract T Design(UiNode canvas);

    /// <summary>Gives the popup an example of what it shows, just as the game does.</summary>
    protected virtual void Preview(T popup)
    {
    }
}
