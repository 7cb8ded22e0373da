using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX;

/// <summary>Sends what a player does to the view model by name.</summary>
public abstract class ActionBinding : MviBindingBase
{
    public string Action { get; set; } = "";
    public sealed override bool Boundable => true;

    public sealed override void BindValue(object? item)
    {
        base.BindValue(item);
        Listen();
    }

    public sealed override void Changed(object? oldValue, object? newValue)
    {
    }

    protected abstract void Listen();

    protected void Send(object? item) => ViewModel?.Event(Action, item, this);
}

/// <summary>A click, with the object that the button stands for: the element of a list, or the view model itself.</summary>
public class MviButton : ActionBinding
{
    protected override void Listen()
    {
        Log.Trace(() => "Assigning click handler for " + Owner.Name);
        if (Get<UiButton>() is not { } button)
            return;
        button.Clicked.Clear();
        button.Clicked.Listen(() =>
        {
            Log.Debug(() => "Click " + FieldPath);
            Send(BindingContext);
        });
    }
}

/// <summary>A button that also tells the view model two places on the screen.</summary>
public sealed class MviLinkButton : MviButton
{
    public SceneObject? FirstTransform { get; set; }
    public SceneObject? SecondTransform { get; set; }
}

/// <summary>The text, once the player has finished it.</summary>
public sealed class MviInputField : ActionBinding
{
    protected override void Listen()
    {
        if (Get<TextInput>() is not { } input)
            return;
        input.Ended.Clear();
        input.Ended.Listen(Send);
    }
}

/// <summary>The text at every stroke.</summary>
public sealed class MviInputFieldEdit : ActionBinding
{
    protected override void Listen()
    {
        if (Get<TextInput>() is not { } input)
            return;
        input.Changed.Clear();
        input.Changed.Listen(Send);
    }
}
