namespace Ashmere.UX.MVI;

/// <summary>Its object is there while the value has the right flags.</summary>
public sealed class MviSetActiveEnum : FlagBinding
{
    protected override void Show(bool passes) => Owner.Active = passes;
}
