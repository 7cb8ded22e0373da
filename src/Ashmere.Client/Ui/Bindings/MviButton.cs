namespace Ashmere.UX;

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
