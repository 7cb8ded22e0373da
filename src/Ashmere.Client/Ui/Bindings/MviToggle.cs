namespace Ashmere.UX.MVI;

/// <summary>Shows whether something is on. Every change, also one that the value made, sends the action.</summary>
public sealed class MviToggle : MviBindingBase
{
    public string Action { get; set; } = "";
    public UiToggle? Toggle { get; private set; }
    public override bool Boundable => true;

    public override void InitializeBinding() => Toggle = Get<UiToggle>();

    public override void BindValue(object? item)
    {
        base.BindValue(item);
        if (Toggle == null)
            return;
        Toggle.Changed.Clear();
        Toggle.Changed.Listen(_ => Act(Action, BindingContext));
    }

    public override void Changed(object? oldValue, object? newValue) => Toggle!.IsOn = (bool)newValue!;
}
