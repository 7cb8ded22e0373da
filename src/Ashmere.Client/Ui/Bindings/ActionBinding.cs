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

    protected void Send(object? item) => Act(Action, item);
}
