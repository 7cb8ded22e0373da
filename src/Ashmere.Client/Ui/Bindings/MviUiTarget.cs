using Korvane.Sdk.UX.Mvi;

/// <summary>Bears a name by which screens find where something stands.</summary>
public sealed class MviUiTarget : MviBindingBase
{
    [Korvane.Engine.NotCopied]
    public string TargetName { get; set; } = "";

    public override void Changed(object? oldValue, object? newValue) => TargetName = (string?)newValue ?? "";
}
