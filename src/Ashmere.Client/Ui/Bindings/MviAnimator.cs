namespace Ashmere.UX;

/// <summary>Sets the parameter that bears the whole path of the bound member.</summary>
public sealed class MviAnimator : ValueBinding<Animator>
{
    protected override void Show(Animator target, object? value)
    {
        if (!target.Owner.ActiveInHierarchy)
            return;
        switch (value)
        {
            case bool on:
                target.SetBool(FieldName, on);
                break;
            case int number:
                target.SetInteger(FieldName, number);
                break;
            case float number:
                target.SetFloat(FieldName, number);
                break;
        }
    }
}
