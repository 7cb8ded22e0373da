using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.Content.Screens;

/// <summary>The scene of a popup or a head-up display: its component, and what stands on its canvas.</summary>
public abstract class PopupDesign : SceneDesign
{
    private static readonly int s_layer = Layers.Mask("UI");

    public sealed override IEnumerable<SceneObject> Build()
    {
        var owner = new SceneObject(GetType().Name[..^"Design".Length]);
        // Only its layer counts: the popup moves to the camera that draws all popups of that layer.
        var camera = new Camera { CullingMask = s_layer, Background = CameraBackground.Picture };
        owner.AddChild(new SceneObject("Camera")).Transform.Children[0].Owner.Add(camera);
        var canvas = new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Camera, Camera = camera } };
        owner.AddChild(canvas);
        var popup = Design(canvas);
        popup.Cameras.Add(camera);
        owner.Add(popup);
        return [owner];
    }

    /// <summary>Draws every popup, over whatever the scene's own cameras see. It stays for the whole game.</summary>
    public static SceneObject SharedCamera()
    {
        var camera = new SceneObject("PopupCamera");
        camera.Add(new Camera { CullingMask = s_layer, Background = CameraBackground.Picture, Depth = 100 });
        camera.Add(new PopupCamera());
        return camera;
    }

    /// <summary>Fills the canvas and answers the popup with all its parts.</summary>
    protected abstract PopupBase Design(UiNode canvas);

    /// <summary>Dims what lies behind, and takes the fingers that miss the popup.</summary>
    protected static UiNode Dimmer(float strength = 0.6f) => Kit.Shape(Colors.Ink.WithAlpha(strength)).Fill().Named("Dimmer");

    /// <summary>A text of the game data that the designers have already written in place.</summary>
    protected static T Localized<T>(T node, string textId) where T : SceneObject
    {
        (node.GetBelow<UiText>(includeInactive: true)?.Owner ?? throw new InvalidOperationException($"'{node.Name}' shows no text."))
            .Add(new Korvane.Sdk.UX.Globalization.UITextLocalizer { TextId = textId });
        return node;
    }
}
