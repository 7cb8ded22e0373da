using System.Runtime.CompilerServices;
using Ashmere.UX;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

public static partial class Bindings
{
    /// <summary>A click sends the action to the view model, with the object that the node is bound to.</summary>
    public static TNode BindClick<TNode>(this TNode node, string action) where TNode : SceneObject
    {
        if (node.GetBelow<UiButton>(includeInactive: true) == null)
            node.Add(new UiButton());
        Part<UiButton>(node).Bind(new MviButton { Action = action });
        return node;
    }

    /// <summary>Like <see cref="BindClick"/>, and the view model can ask for two places on the screen.</summary>
    public static TNode BindLink<TNode>(this TNode node, string action, SceneObject? first, SceneObject? second) where TNode : SceneObject
    {
        Part<UiButton>(node).Bind(new MviLinkButton { Action = action, FirstTransform = first, SecondTransform = second });
        return node;
    }

    /// <summary>Sends the text when the player has finished it, or at every stroke.</summary>
    public static TNode BindInput<TNode>(this TNode node, string action, bool everyStroke = false) where TNode : SceneObject
    {
        Part<TextInput>(node).Bind(everyStroke ? new MviInputFieldEdit { Action = action } : new MviInputField { Action = action });
        return node;
    }

    public static TNode BindSlider<TNode>(this TNode node, Func<float> value, float min = 0, float max = 1, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiSlider>(node).Bind(new MviSlider { MinValue = min, MaxValue = max }, path);
        return node;
    }
}
