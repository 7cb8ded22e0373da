namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>
/// Binds nodes to a view model while they are written. `() => vm.Title` names the member to show; its value is read when
/// the screen is open. On a node made of several parts the binding finds the part that it fits, such as a button's label.
/// </summary>
public static partial class Bindings
{
    /// <summary>Adds a binding that needs settings of its own. Bindings below it stay in reach.</summary>
    public static TNode Bind<TNode>(this TNode node, MviBindingBase binding) where TNode : SceneObject
    {
        var bound = node.Get<MviBindingBase>() != null;
        if (binding is IBindsBelow)
        {
            foreach (var other in node.Components.OfType<MviBindingBase>())
                other.PreserveBindingContext = false;
        }
        else
        {
            binding.PreserveBindingContext |= !bound;
        }

        node.Add(binding);
        return node;
    }

    /// <summary>
    /// Passes a value on to a component of the kit: `Card().Bind(() => row.Power, (CardFace card, string power) => card.Power = power)`.
    /// </summary>
    public static TNode Bind<TNode, T, TValue>(
        this TNode node, Func<TValue> value, Action<T, TValue> show, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
        where T : SceneComponent
    {
        Part<T>(node).Bind(new ComponentBinding { Show = (owner, shown) => show(owner.Get<T>()!, (TValue)shown!) }, path);
        return node;
    }

    private static void Bind(this SceneObject part, MviBindingBase binding, string path)
    {
        binding.FieldName = MemberPath.Of(path);
        part.Bind(binding);
    }

    /// <summary>The node itself, or what first bears such a component below it.</summary>
    private static SceneObject Part<T>(SceneObject node) where T : SceneComponent
    {
        node.Out(out T component);
        return component.Owner;
    }
}
